namespace Engine;

/// <summary>Something that ends, such as a scene component. What it owns is disposed of together with it.</summary>
public interface ILifetime
{
    void Own(IDisposable resource);
}
