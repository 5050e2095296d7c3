using Login;

namespace UI;

/// <summary>A window about the account: a picture, and below it what can be done. Nothing in it can be pressed while an answer is awaited.</summary>
public abstract class AccountFrame : ModalFrame
{
    readonly Widget _blockInput;

    /// <param name="land">A drawing of art/lands.</param>
    /// <param name="top">How much of its upper part is not shown.</param>
    protected AccountFrame(string title, string land, float height, float top = 0) : base(title)
    {
        Window = Body.Add(new PictureWindow(land, top: top).Sized(Width, height));
        _blockInput = Add(new Widget { IsTouchTarget = true, Visible = false }.Fill());
    }

    protected PictureWindow Window { get; }

    /// <summary>He has put his sword away.</summary>
    protected void AddWick(float x, float feet)
    {
        Window.Inside.Add(new Image("fx/shadow").At(x - 105, feet - 24, 210, 48));
        Window.Inside.Add(new FigureImage("hero_101").StandAt(x, feet)).Puppet.Held = Puppet.Nothing;
    }

    protected static LoginService Service => Singleton.Of<LoginService>();

    /// <summary>The account is the player's now, and its progress is that of this device.</summary>
    protected abstract void OnBound();

    /// <summary>Links the account or signs in. Where it has a journey of its own, the player says which one goes on.</summary>
    protected async Task Bind(int authMethod)
    {
        var bound = await Await(() => Service.Bind(authMethod));
        if (bound.LogicCode == LogicCode.DATA_CONFLICTED)
            await UIService.OpenActivityAsync(nameof(ActivityType.activity_data_conflict_select), args: (Action<bool>)OnFinishSelectConflictData);
        else if (!UIService.Refuses(bound)) Welcome();
    }

    protected void Welcome()
    {
        UIService.ShowToastNotification(GetLocalizedString("login_success"));
        if (this.IsAlive()) OnBound();
    }

    protected async Task<ResultCode> Await(Func<Task<ResultCode>> step)
    {
        _blockInput.Visible = true;
        try
        {
            return await step();
        }
        catch (Exception error)
        {
            Loop.Report(error, "the account");
            return LogicCode.FAILED;
        }
        finally
        {
            if (this.IsAlive()) _blockInput.Visible = false;
        }
    }

    /// <summary>Nothing is saved any more, so the player cannot go on as if nothing had happened.</summary>
    protected static void AskToReopen(string reason) => UIService.OpenModalPopupConfirm(Boot.Application.AskToQuit, GetLocalizedString(reason),
        GetLocalizedString("ok"), onClickNo: Boot.Application.AskToQuit, haveNoButton: false, layerModal: UiConstant.MODAL_PREVIEW).Forget();

    void OnFinishSelectConflictData(bool selectLocal)
    {
        if (Service.FinishChoice(selectLocal)) AskToReopen("need_reopen_app");
        else Welcome();
    }
}
