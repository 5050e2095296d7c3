namespace MineRun;

/// <summary>Something that can be brought up.</summary>
/// <param name="Gold">That it brings or costs.</param>
/// <param name="Counted">Its key in the report; some things have none.</param>
public readonly record struct Find(Sprite Picture, int Gold, string Counted = "");

/// <summary>Whoever digs stands in the upper gallery, and what lies in the lower one comes up with a tap.</summary>
public sealed class HookStandIn : Widget
{
    const float Gallery = 832, LowerGallery = 1196, First = 322, Step = 150, Side = 136, Swelling = 0.3f;

    static readonly Find[] s_finds =
    [
        new(LoadSpriteService.LoadMineIconMoney(), 40),
        new(Picture(ObstacleType.rat_with_gold), 25, MineParamTracking.RAT),
        new(Picture(ObstacleType.rat_with_diamond), 70, MineParamTracking.RAT_WITH_DIAMOND_S),
        new(Picture(ObstacleType.bomb), -15, MineParamTracking.BOMB_BARREL),
        new(Picture(ObstacleType.poison), 0, MineParamTracking.POISON),
    ];

    /// <param name="bringUp">Answers whether it came up.</param>
    public HookStandIn(Func<Find, bool> bringUp)
    {
        this.Fill();
        Add(Pieces.Glow(560, 700, 760, Palette.Accent.Fade(0.3f)));
        Add(new Image("fx/shadow").At(450, 812, 220, 44));
        var hero = Add(new FigureImage(GameplayConstant.Hero(Singleton.Of<MineRunRecord>().HeroSelected)) { Zoom = 1.05f }.StandAt(560, Gallery));
        hero.Puppet.Held = LoadSpriteService.LoadMinerIconItemNonConsumable(ItemNonConsumableType.hook);
        Add(new Image("mine/mole").At(760, 629, 189, 215));
        var gains = new PoolMineItemGetUI().At(460, 640, 200, 84);
        for (int i = 0; i < s_finds.Length; i++) AddFind(s_finds[i], First + i * Step);
        Add(gains);

        void AddFind(Find find, float left)
        {
            var thing = Add(new BaseButtonUI("fx/shadow").At(left, LowerGallery - Side, Side, Side));
            thing.SetSprite(find.Picture);
            thing.OnClick += () =>
            {
                if (!bringUp(find)) return;
                gains.OnGetObject(new ObjectHookData(0, find.Gold, isMoney: true));
                hero.Puppet.Cheer();
                thing.Punch(Swelling);
            };
        }
    }

    static Sprite Picture(ObstacleType type) => LoadSpriteService.LoadObstacle((int)type);
}
