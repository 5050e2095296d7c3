namespace Dungeons;

/// <summary>The view of a fight away from the road: the landscape, and below it a sheet of cloth with the reward and the skills.</summary>
public sealed class DungeonRoom : Widget
{
    /// <summary>Factor by which the battle is larger than on the road.</summary>
    const float Closeness = 1.4f;
    /// <summary>Height of the landscape's drawing, and of its part below the road.</summary>
    const float LandHeight = 960, BelowRoad = 214;
    const float ClothTop = Closeness * LandHeight - 8, SignTop = 26, SignHeight = 96, BarWidth = 416;

    readonly Sign _sign;

    public DungeonRoom(string name)
    {
        this.Fill();
        Add(new Image { Tint = Palette.Dark, IsTouchTarget = true }.Fill());
        Add(new BattleWindow(Closeness * BelowRoad, Closeness).Across(0, Closeness * LandHeight));
        _sign = Add(new Sign("", SignHeight, 448, name).Tied(0.5f, 1, 0, -SignTop - SignHeight / 2));
        BossHealth = Add(new UIBossHealth { Visible = false }.Anchored(0.5f, 1, BarWidth, 40, 0, -156));
        Time = Add(new UIInGameTimeCount().Anchored(0.5f, 1, BarWidth - 88, 26, 0, -204));
        Cloth = Add(Pieces.Sheet().Fill(-10, ClothTop, -10, -40)).Add(new Widget().Anchored(0.5f, 1, 1032, 640, 0, -320));
        RunAwayBtn = Add(Pieces.CloseButton(() => ManagerModeAway.Leave()).Anchored(1, 1, 92, 92, -62, -60));
    }

    /// <summary>Text about the player's progress, shown below the name of the place.</summary>
    public string Sign { set => _sign.Name = value; }
    public UIInGameTimeCount Time { get; }
    public UIBossHealth BossHealth { get; }
    public Widget Cloth { get; }
    public BaseButtonUI RunAwayBtn { get; }

    /// <summary>Stops the time, shows <paramref name="words"/> after a victory, and hides the button to run away.</summary>
    public void ShowEnd(bool isWon, string words)
    {
        Time.Stop();
        RunAwayBtn.Visible = false;
        if (!isWon) return;
        Time.Thaw();
        AudioUtil.PlaySfx("stage_won");
        Add(Pieces.Title(out _, words).Anchored(0.5f, 1, 620, 104, 0, -330)).PopIn(0.2f);
    }
}
