namespace Gacha;

/// <summary>The page of the market with the summon lanterns. A tap moves a lantern to the middle and chooses it.</summary>
public sealed class SheetSummon : RoomFrame
{
    const float Settling = 0.4f;

    readonly SummonLantern[] _lanterns;
    readonly GachaElementViewUI _panel;
    readonly Sign _name;
    readonly FigureImage _hero, _pet;
    readonly Image _petShadow;
    readonly TimeRemainUI _timeRefesh;
    SummonLantern _chosen;
    bool _isRehearsed;
    int _levelSeen;

    public SheetSummon() : base("market", clothTop: 1262)
    {
        Picture.Add(new Rays(Palette.Lamplight).At(-110, -10, 1300, 1300));
        Picture.Add(new Image("fx/shadow").At(128, 1212, 196, 44));
        _hero = Picture.Add(new FigureImage("hero_101") { Zoom = 0.95f }.StandAt(230, 1236));
        _petShadow = Picture.Add(new Image("fx/shadow").At(766, 1208, 118, 28));
        _pet = Picture.Add(new FigureImage(GameplayConstant.Pet(101)) { FacesLeft = true }.StandAt(825, 1134));
        _lanterns = [.. GachaKind.Offered.Select((kind, place) => Picture.Add(new SummonLantern(kind, place)))];
        foreach (var lantern in _lanterns) lantern.OnClick += () => Tap(lantern);
        _chosen = _lanterns[0];
        _name = Picture.Add(new Sign("", height: 82, narrowest: 336) { Pivot = new(0.5f, 1) }.Tied(0.5f, 1, 0, -946));

        _panel = Cloth.Add(new GachaElementViewUI().Tied(0.5f, 1, 0, -236));
        _panel.Summoned += drawn => Show(drawn).Forget();
        string newAdsIn = GetLocalizedString("summon_new_ads", Summons.GachaConfigData.AdsPerDay);
        var newAds = Cloth.Add(Pieces.Text(Styles.Small, newAdsIn).At(28, 448, 600, 40));
        _timeRefesh = Cloth.Add(new TimeRemainUI(Styles.Small) { Units = 2 });
        newAds.FullWidthChanged += width => _timeRefesh.At(36 + width, 448, 400, 40);
    }

    static GachaService Summons => PlayerService.GachaService;

    protected override void OnCreated()
    {
        this.Sub(MessageId.new_day, Reload);
        this.Sub(MessageId.on_gacha_success, Reload);
        this.Sub(MessageId.remove_ads_add_more, Reload);
        this.Sub(MessageId.unlock_feature_has_new_unlocked, Reload);
        this.Sub(MessageId.close_pop_up_gacha_show_reward, ComeBack);
    }

    public override void DidEnter(object?[] args)
    {
        if (_isRehearsed) return;
        _isRehearsed = true;
        Rehearse().Forget();
    }

    /// <summary>Creates a summon's animation and discards it. The first one takes several frames, which would be seen during a summon.</summary>
    async Task Rehearse()
    {
        await Wait.RealSeconds(Settling, Lifetime);
        Summons.Rehearse();
        await Wait.NextFrame(Lifetime);
        if (Templates.SampleOf(nameof(ModalType.modal_gacha_show_rewards)) is not [GachaDataReward sample]) return;
        await Wait.NextFrame(Lifetime);
        var film = Add(new GachaReveal(sample, isFromHall: true) { Rays = new Rays(Palette.Lamplight), IsShown = false });
        await Painter.Ready(film);
        film.Object.Destroy();
    }

    /// <param name="args">Type of a lantern, to let a hand point at its best summon. Usually empty.</param>
    public override Task WillEnter(object?[] args)
    {
        ShowCompany();
        var asked = GachaService.RequestedLantern ?? (_chosen.Kind.IsOpen ? _chosen.Kind : null);
        if (Array.Find(_lanterns, lantern => asked == null ? lantern.Kind.IsOpen : lantern.Kind == asked) is { } wanted) Choose(wanted);
        Reload();
        if (args is [int type, ..]) ShowTutorialHand((GachaType)type).Forget();
        return Task.CompletedTask;
    }

    /// <summary>Shows the current hero, weapon and pet.</summary>
    void ShowCompany()
    {
        _hero.Puppet.Look = GameplayConstant.Hero(PlayerService.HeroService.GetHeroUsing());
        _hero.Puppet.Held = PlayerService.GearService.Weapons.WornPicture;
        int pet = PlayerService.PetService.GetPetEquipped().FirstOrDefault();
        _pet.Visible = _petShadow.Visible = pet > 0;
        if (pet > 0) _pet.Puppet.Look = GameplayConstant.Pet(pet);
    }

    void Reload()
    {
        ReloadLanterns();
        _panel.Show(_chosen.Kind);
        _name.Name = GetLocalizedString($"{_chosen.Kind.Gate}");
        // The wait for a lantern's next advertisement may end at any second.
        _timeRefesh.SetData(Summons.GetNextDayRefreshTime(), Reload, onCountDown: ReloadLanterns);
    }

    void ReloadLanterns()
    {
        foreach (var lantern in _lanterns) lantern.Reload();
    }

    /// <summary>A player who taps the chosen lantern may be looking for the buttons that summon, so their panel moves too.</summary>
    void Tap(SummonLantern lantern)
    {
        BaseButtonUI.PlayClick();
        if (lantern == _chosen) foreach (var answer in new Widget[] { lantern, _panel }) answer.Punch(0.06f);
        Choose(lantern);
    }

    void Choose(SummonLantern lantern)
    {
        if (lantern == _chosen || Summons.IsShowReward) return;
        // The lanterns move in a circle, so that each keeps its neighbours.
        int middle = Array.IndexOf(_lanterns, lantern);
        for (int i = 0; i < _lanterns.Length; i++) _lanterns[i].MoveTo((i - middle + _lanterns.Length) % _lanterns.Length);
        _chosen = lantern;
        _hero.Puppet.Cheer();
        Reload();
    }

    /// <summary>Shows the summoned items, which the player already has.</summary>
    async Task Show(List<GachaResourceData> drawn)
    {
        Summons.IsShowReward = true;
        _levelSeen = Summons.GetLevelGacha(Summons.GetNumberOfGacha(_chosen.Kind.Type) - drawn.Count, out _);
        try
        {
            await _chosen.Burst();
            await UIService.OpenModalAsync(ModalType.modal_gacha_show_rewards, closeWhenClickOnBackDrop: false,
                args: [new GachaDataReward(_chosen.Kind, drawn)]);
        }
        finally
        {
            // If the window has opened, the lantern is shown there, and hidden here.
            if (Scene.Find<ModalGachaShowReward>() != null) _chosen.IsShown = false;
            else ComeBack();
        }
    }

    void ComeBack()
    {
        Summons.IsShowReward = false;
        _chosen.ComeBack();
        ShowCompany();
        if (Summons.GetLevelGacha(_chosen.Kind.Type) > _levelSeen) _panel.CelebrateLevel();
    }

    // --- Lessons ---

    /// <summary>Points for a moment at the best summon that the player can pay for.</summary>
    async Task ShowTutorialHand(GachaType type)
    {
        if (Array.Find(_lanterns, lantern => lantern.Kind.Type == type && lantern.Kind.IsOpen) is not { } lantern) return;
        Choose(lantern);
        // The page has to be laid out first.
        await Wait.Frames(2, Lifetime);
        if (_panel.BestBtn is { } best) TutorialHand.PointBrieflyAt(best);
    }
}
