/*
 * Gathers a frame's convex shapes as quads in one array of vertices and sends them to the graphics
 * device together. Begin empties it, Use picks the sheet, Add cuts a shape to the clip and stores
 * it, and End uploads the vertices once and draws each noted range. Use closes a range when the
 * sheet or the smoothing changes, or when the range is nearly full. Shapes added between Begin and
 * the first Use belong to no sheet, so they are not drawn.
 */
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Pixel = Microsoft.Xna.Framework.Color;
using Vertex = Microsoft.Xna.Framework.Graphics.VertexPositionColorTexture;

namespace Engine;

/// <summary>Cuts the quads of a frame to the clip. Successive quads from the same sheet are drawn in one call.</summary>
sealed class Batch(GraphicsDevice device)
{
    /// <summary>
    /// Indices have 16 bits, so a call holds 65,535 / 4 = 16,383 whole quads, whose last vertex is
    /// number 65,531.
    /// </summary>
    const int MostQuads = ushort.MaxValue / 4;   // in one draw call

    readonly BasicEffect _effect = new(device) { TextureEnabled = true, VertexColorEnabled = true };
    readonly IndexBuffer _indices = CreateIndices(device);
    /// <summary>
    /// First and End are places in _vertices, End exclusive. The order of the list is the order of
    /// drawing.
    /// </summary>
    readonly List<(Sheet Sheet, bool IsSharp, int First, int End)> _calls = [];
    DynamicVertexBuffer? _buffer;
    Vertex[] _vertices = new Vertex[4 * 2048];
    int _count, _firstOfCall;
    Sheet? _sheet;
    bool _isSharp;

    /// <summary>Edges of the clip in pixels, y down.</summary>
    public float Left, Top, Right, Bottom;

    public int Quads => _count / 4;
    public int Calls => _calls.Count;

    public void Begin()
    {
        (_count, _firstOfCall, _sheet) = (0, 0, null);
        _calls.Clear();
    }

    public Sheet? Sheet => _sheet;

    public void Use(Piece piece, bool isSharp = false)
    {
        piece.Keep();
        Use(piece.Sheet!, isSharp);
    }

    /// <summary>Sets the sheet for the next shapes. Sharp pictures are not smoothed, which is quicker.</summary>
    public void Use(Sheet next, bool isSharp = false)
    {
        // The limit is tested only here, so the 64 spare vertices, or 16 quads, are the room for
        // shapes added before the next Use.
        if (_sheet == next && _isSharp == isSharp && _count - _firstOfCall < MostQuads * 4 - 64) return;
        CloseCall();
        (_sheet, _isSharp) = (next, isSharp);
        next.LastFrame = Rasteriser.Frame;
    }

    /// <summary>Adds a convex shape of 3 to 8 corners, cut to the clip.</summary>
    public void Add(ReadOnlySpan<Vertex> shape)
    {
        float left = float.MaxValue, top = float.MaxValue, right = float.MinValue, bottom = float.MinValue;
        foreach (ref readonly var corner in shape)
        {
            (left, right) = (MathF.Min(left, corner.Position.X), MathF.Max(right, corner.Position.X));
            (top, bottom) = (MathF.Min(top, corner.Position.Y), MathF.Max(bottom, corner.Position.Y));
        }
        if (left >= Right || right <= Left || top >= Bottom || bottom <= Top) return;
        if (left >= Left && right <= Right && top >= Top && bottom <= Bottom)
        {
            Emit(shape);
            return;
        }
        // Each of the four cuts adds at most one corner to a convex shape, so 8 corners become at
        // most 12.
        Span<Vertex> cut = stackalloc Vertex[16];
        Emit(cut[..Cut(shape, cut, Left, Top, Right, Bottom)]);
    }

    /// <summary>Cuts a convex shape to a rectangle. Returns the result's number of corners.</summary>
    public static int Cut(ReadOnlySpan<Vertex> shape, Span<Vertex> result, float left, float top, float right, float bottom)
    {
        // The shape goes to and fro between two buffers, so `result` also needs room for a halfway
        // shape. The left and top edges negate direction and limit: -x <= -left means x >= left.
        Span<Vertex> other = stackalloc Vertex[16];
        int corners = Cut(shape, other, new Vector2(1, 0), right);
        corners = Cut(other[..corners], result, new Vector2(-1, 0), -left);
        corners = Cut(result[..corners], other, new Vector2(0, 1), bottom);
        return Cut(other[..corners], result, new Vector2(0, -1), -top);
    }

    // Cuts off everything further than `limit` in a direction.
    static int Cut(ReadOnlySpan<Vertex> shape, Span<Vertex> result, Vector2 direction, float limit)
    {
        int kept = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly var from = ref shape[i];
            ref readonly var to = ref shape[i + 1 == shape.Length ? 0 : i + 1];
            float before = direction.X * from.Position.X + direction.Y * from.Position.Y - limit;
            float after = direction.X * to.Position.X + direction.Y * to.Position.Y - limit;
            // A corner exactly on the limit is kept, and the strict tests below add no second one
            // there.
            if (before <= 0) result[kept++] = from;
            if (before < 0 && after > 0 || before > 0 && after < 0)
            {
                // With a limit of 100, an edge from x = 70 to 110 gives -30 and 10, so the new
                // corner lies -30 / -40 = 0.75 of the way along, at x = 100.
                float way = before / (before - after);
                result[kept++] = new Vertex(from.Position + (to.Position - from.Position) * way, Pixel.Lerp(from.Color, to.Color, way),
                    from.TextureCoordinate + (to.TextureCoordinate - from.TextureCoordinate) * way);
            }
        }
        return kept;
    }

    void Emit(ReadOnlySpan<Vertex> shape)
    {
        if (_count + 32 > _vertices.Length) Array.Resize(ref _vertices, _vertices.Length * 2);
        // Lays a fan of quads around corner 0. Five corners give 0 1 2 3 and 0 3 4 4, where the
        // repeated corner makes the last triangle empty. If everything was cut off, nothing is
        // added.
        for (int i = 1; i < shape.Length - 1; i += 2)
        {
            _vertices[_count++] = shape[0];
            _vertices[_count++] = shape[i];
            _vertices[_count++] = shape[i + 1];
            _vertices[_count++] = shape[Math.Min(i + 2, shape.Length - 1)];
        }
    }

    void CloseCall()
    {
        if (_sheet != null && _count > _firstOfCall) _calls.Add((_sheet, _isSharp, _firstOfCall, _count));
        _firstOfCall = _count;
    }

    /// <param name="isCopy">Replaces the old pixels instead of blending with them.</param>
    public void End(bool isCopy = false)
    {
        CloseCall();
        if (_count == 0) return;
        if (_buffer == null || _buffer.VertexCount < _count)
        {
            _buffer?.Dispose();
            _buffer = new DynamicVertexBuffer(device, Vertex.VertexDeclaration, _vertices.Length, BufferUsage.WriteOnly);
        }
        _buffer.SetData(_vertices, 0, _count, SetDataOptions.Discard);
        device.SetVertexBuffer(_buffer);
        device.Indices = _indices;
        device.BlendState = isCopy ? BlendState.Opaque : BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        device.Textures[0] = null;   // makes MonoGame bind the sheet again, since creating any texture unbinds it
        var screen = device.Viewport;
        _effect.Projection = Microsoft.Xna.Framework.Matrix.CreateOrthographicOffCenter(0, screen.Width, screen.Height, 0, 0, 1);
        foreach (var (used, isSharp, first, end) in _calls)
        {
            device.SamplerStates[0] = isSharp ? SamplerState.PointClamp : SamplerState.LinearClamp;
            _effect.Texture = used.Image;
            _effect.CurrentTechnique.Passes[0].Apply();
            // `first` is added to each index, so every call can use the same indices from 0 on.
            // Four vertices make two triangles, hence the half.
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, first, 0, (end - first) / 2);
        }
    }

    static IndexBuffer CreateIndices(GraphicsDevice device)
    {
        ushort[] indices = new ushort[MostQuads * 6];
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        // The second quad, for example, gets 4, 5, 6, 4, 6, 7.
        for (int i = 0; i < indices.Length; i++) indices[i] = (ushort)(i / 6 * 4 + corners[i % 6]);
        var buffer = new IndexBuffer(device, IndexElementSize.SixteenBits, indices.Length, BufferUsage.WriteOnly);
        buffer.SetData(indices);
        return buffer;
    }
}
