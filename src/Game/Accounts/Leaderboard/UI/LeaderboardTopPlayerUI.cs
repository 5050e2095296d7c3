namespace Leaderboard;

/// <summary>Milestone on which one of the best three players stands. It rises once the board has been read.</summary>
public sealed class LeaderboardTopPlayerUI : Widget
{
    public const float Width = 294;
    const float Medal = 84, Rising = 0.35f, Low = 110;

    readonly int _place;
    readonly float _x, _top;
    readonly Widget _activeObjects;
    readonly FigureImage _heroAnim;
    readonly Label _playerName, _playerPower, _playerLevel;

    /// <param name="top">Distance of the risen milestone from the parent's upper edge.</param>
    public LeaderboardTopPlayerUI(int place, float x, float top)
    {
        (_place, _x, _top) = (place, x, top);
        Add(new Image($"leaderboard/milestone_{place}").Fill());
        _activeObjects = Add(new Widget { Visible = false }.Fill());
        _heroAnim = _activeObjects.Add(new FigureImage(GameplayConstant.Hero(HeroConstant.HERO_DEFAULT)) { Zoom = place switch { 1 => 1.08f, 2 => 0.92f, _ => 0.88f }, FacesLeft = place == 3 }
            .StandAt(Width / 2, 14));
        // The first medal is in the middle of its milestone, the others are at the outer corners.
        var (medalX, medalY, line) = place switch { 1 => (Width / 2, 44, 78), 2 => (44, 0, 28), _ => (Width - 44, 0, 28) };
        _activeObjects.Add(new Image(LoadSpriteService.LoadLeaderboardHolderRank(place)).At(medalX - Medal / 2, medalY - Medal / 2, Medal, Medal));
        _playerName = _activeObjects.Add(new Label(Styles.OnBattle with { Size = 30 }) { Align = Align.Center, Markup = false }.At(12, line, Width - 24, 42));
        var power = _activeObjects.Add(new Stack { Horizontal = true, Gap = 8, Along = 0.5f }.At(12, line + 40, Width - 24, 44));
        power.Add(new Image("icons/lantern") { KeepShape = true }.Sized(40, 40));
        _playerPower = power.Add(new Label(Styles.OnBattle with { Size = 30 }) { FitWidth = true }.Sized(0, 44));
        _activeObjects.Add(Pieces.Tag(out _playerLevel).At(Width / 2 - 56, line + 84, 112, 34));
        PlaceAt(Low);
    }

    public void SetData(LeaderboardPlayerData player)
    {
        const float Apart = 0.15f;
        // A player with a newer version may have a hero that is unknown here.
        bool isKnown = PlayerService.HeroService.HeroConfigData.heroDetailConfigMap.ContainsKey(player.HeroUsing);
        _heroAnim.Puppet.Look = GameplayConstant.Hero(isKnown ? player.HeroUsing : HeroConstant.HERO_DEFAULT);
        _playerName.Text = player.PlayerName ?? "";
        _playerPower.Text = player.Power.GetValueTextInNormal(includeNormalType: false);
        _playerLevel.Text = GetLocalizedString("lv_x", player.PlayerLevel);
        _activeObjects.Visible = true;
        Tween.Run(this, "rise", Rising, t => PlaceAt(Low * (1 - t)), Ease.BackOut, realTime: true, delay: Apart * (3 - _place))
            .Then(_heroAnim.Puppet.Cheer);
    }

    void PlaceAt(float lower) => this.At(_x, _top + lower, Width, 264);
}
