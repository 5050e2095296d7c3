/*
 * Shows one dungeon as a picture with its keys and at most one of three buttons: enter, watch an
 * advertisement for a key, or get more keys. LoadChangeDetail reads the state from the services
 * and sets everything visible; it runs on messages about this dungeon's key or mode, and whenever
 * the owner of the row calls it. A tap on the picture is passed to the visible button. The first
 * two buttons end in OpenChooser, which resumes an unfinished run or opens the dungeon's window.
 */
using Tutorial;

namespace Dungeons;

/// <summary>The row of one dungeon, lit if the player can enter. Otherwise its button leads to a key if possible.</summary>
public sealed class DungeonSelectElement : Widget
{
    const float ButtonWidth = 236, ButtonHeight = 86, KeySize = 56, KeyStep = 64;

    readonly PictureRow _room;
    readonly BaseButtonUI _enterBtn, _enterByAdBtn, _enterEndKeyBtn;
    readonly Widget _keys = new();
    readonly Image[] _keyIcons;
    readonly Label _keyRemainTxt;
    readonly Label _tomorrow = Pieces.Text(Styles.OnBattleSmall);
    /// <summary>
    /// Starts at the highest value so that the first call of ShowKeys finds no key to be new, and
    /// nothing drops in when the row first appears.
    /// </summary>
    int _keysSeen = int.MaxValue;

    public DungeonSelectElement(Dungeon dungeon)
    {
        Dungeon = dungeon;
        var picture = LoadSpriteService.LoadDungeonBackground(dungeon.Mode);
        _room = Add(new PictureRow(picture, dungeon.Name) { Icon = dungeon.PrizeIcon }.Fill());
        _room.AddInhabitant(GameplayConstant.Enemy(dungeon.Foe), zoom: dungeon.FoeZoom, fromRight: 310);
        // Way is looked up at each tap, so the picture follows the button visible at that moment.
        // With none, the tap does nothing.
        _room.OnClick += () => Way?.Click();

        _room.Add(_keys.At(24, 112, 320, KeySize));
        // Each place is a dark shadow with the bright key as its child. The array holds the bright
        // ones; ShowKeys reaches the shadow as their parent.
        _keyIcons = [.. Enumerable.Range(0, dungeon.Keys).Select(place =>
            _keys.Add(new Image(dungeon.KeyIcon) { KeepShape = true, Tint = Palette.Ink.Fade(0.75f) }.At(place * KeyStep, 0, KeySize, KeySize))
                .Add(new Image(dungeon.KeyIcon) { KeepShape = true }.Fill()))];
        // Begins where the second key would be, which is free when the number is shown, since
        // ShowKeys then hides all places but the first.
        _keyRemainTxt = _keys.Add(Pieces.Text(Styles.OnBattle).At(KeyStep, 0, 200, KeySize));

        _enterBtn = AddButton(new BaseButtonUI(ButtonLook.Primary).Named("enter"), OpenChooser);
        _enterByAdBtn = AddButton(new AdsButtonUI(GetLocalizedString("key")).Named("enter_by_ad"), () =>
            Service.WatchAdForKey(dungeon.Mode, OpenChooser));
        _enterEndKeyBtn = AddButton(new BaseButtonUI(ButtonLook.Secondary, GetLocalizedString("keys")).Named("more_keys"), () =>
            Shortages.Open(dungeon.Key));
        _room.AddBelow(_tomorrow.Sized(500, 40));
    }

    public Dungeon Dungeon { get; }

    /// <summary>The button that leads in, at once or after an advertisement.</summary>
    public Button? Entrance => Array.Find([_enterBtn, _enterByAdBtn], button => button.Visible);

    /// <summary>The entrance, or else the button that leads to more keys.</summary>
    public Button? Way => Entrance ?? (_enterEndKeyBtn.Visible ? _enterEndKeyBtn : null);

    static DungeonService Service => PlayerService.DungeonService;

    BaseButtonUI AddButton(BaseButtonUI button, Action click)
    {
        _room.AddBelow(button.Sized(ButtonWidth, ButtonHeight));
        button.OnClick += click;
        return button;
    }

    protected override void OnCreated()
    {
        this.Sub<MoneyType>(MessageId.money_change, changed =>
        {
            if (changed == Dungeon.Key) LoadChangeDetail();
        });
        this.Sub<GameplayMode>(MessageId.dungeon_clear, cleared =>
        {
            if (cleared == Dungeon.Mode) LoadChangeDetail();
        });
    }

    public void LoadChangeDetail()
    {
        var (isOpen, closed) = PlayerService.UnlockFeatureService.GetUnlockFeatureData(Dungeon.Feature);
        var (canEnter, ads) = (Service.CanEnterDungeon(Dungeon.Mode), Service.GetNumberWatchAdRemain(Dungeon.Mode));
        bool hasMarket = Shortages.Has(Dungeon.Key);
        _room.IsDark = !isOpen || !canEnter;
        // The three conditions exclude each other. In an open dungeon that can't be entered, two
        // advertisements left show the advertisement button; with none left, the button for more
        // keys appears if the key can be had elsewhere.
        _enterBtn.Visible = isOpen && canEnter;
        _enterBtn.SetButtonName(GetLocalizedString(Service.HasUnfinishedRun(Dungeon.Mode) ? "go_on" : "enter"));
        _enterBtn.SetNoti(true);
        _enterByAdBtn.Visible = isOpen && !canEnter && ads > 0;
        _enterEndKeyBtn.Visible = isOpen && !canEnter && ads <= 0 && hasMarket;
        // Must follow the three assignments above, because Way reads the buttons' visibility.
        _tomorrow.Text = isOpen && Way == null ? GetLocalizedString("keys_tomorrow") : "";
        _keys.Visible = isOpen;
        string level = Dungeon.HasLevels ? "level_x" : "best_x";
        _room.Note = isOpen ? GetLocalizedString(level, Service.GetCurrentDungeonLevel(Dungeon.Mode)) : "";
        _room.Lock = closed;
        ShowKeys(Service.GetKeys(Dungeon.Mode));
    }

    /// <summary>Shows each key over its shadow. If there are more keys than shadows, a number says how many.</summary>
    void ShowKeys(int keys)
    {
        // With three places, two keys show two bright keys and one bare shadow, while five keys
        // show a single key and "x5".
        bool areMany = keys > Dungeon.Keys;
        _keyRemainTxt.Text = areMany ? $"x{keys}" : "";
        for (int i = 0; i < _keyIcons.Length; i++)
        {
            _keyIcons[i].Parent!.Visible = i == 0 || !areMany;
            _keyIcons[i].Visible = i < keys;
            // Only keys gained since the last call drop in: going from one to three animates the
            // places 1 and 2. After a loss nothing moves.
            if (i >= _keysSeen && i < keys) _keyIcons[i].DropIn(height: 90, seconds: 0.35f);
        }
        _keysSeen = keys;
    }

    void OpenChooser()
    {
        // An unfinished run is resumed at once, without the window for choosing.
        if (Service.HasUnfinishedRun(Dungeon.Mode)) Singleton.Of<GameplayModeController>().OpenGameplayModeAsync(Dungeon.Mode).Forget();
        else UIService.OpenModalAsync(Dungeon.Chooser, args: Dungeon.Mode).Forget();
        // Published on both ways, so the tutorial hears of a resumed run too.
        this.Pub(TutorialMessageId.main_menu_function_opened, Dungeon.Feature);
    }
}
