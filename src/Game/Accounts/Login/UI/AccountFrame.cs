using Login;

namespace UI;

/// <summary>A window about the account: a picture with buttons below it. The buttons take no taps while the game waits for an answer.</summary>
public abstract class AccountFrame : ModalFrame
{
    readonly Widget _blockInput;

    /// <param name="land">Name of a drawing in art/lands.</param>
    /// <param name="top">Height of the drawing's upper part that is cut off.</param>
    protected AccountFrame(string title, string land, float height, float top = 0) : base(title)
    {
        Window = Body.Add(new PictureWindow(land, top: top).Sized(Width, height));
        _blockInput = Add(new Widget { IsTouchTarget = true, Visible = false }.Fill());
    }

    protected PictureWindow Window { get; }

    /// <summary>Adds the hero Wick to the picture, without his sword.</summary>
    protected void AddWick(float x, float feet)
    {
        Window.Inside.Add(new Image("fx/shadow").At(x - 105, feet - 24, 210, 48));
        Window.Inside.Add(new FigureImage("hero_101").StandAt(x, feet)).Puppet.Held = Puppet.Nothing;
    }

    protected static LoginService Service => Singleton.Of<LoginService>();

    /// <summary>Called when the player continues with the progress of this device.</summary>
    protected abstract void OnBound();

    /// <summary>
    /// Links the account or signs in. If the account already has progress in the cloud, the player chooses which progress to continue.
    /// </summary>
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
            Loop.Report(error, "changing the account");
            return LogicCode.FAILED;
        }
        finally
        {
            if (this.IsAlive()) _blockInput.Visible = false;
        }
    }

    /// <summary>Asks the player to restart the game, since saving may be off for the rest of this run.</summary>
    protected static void AskToReopen(string reason) => UIService.OpenModalPopupConfirm(Boot.Application.AskToQuit, GetLocalizedString(reason),
        GetLocalizedString("ok"), onClickNo: Boot.Application.AskToQuit, haveNoButton: false, layerModal: UiConstant.MODAL_PREVIEW).Forget();

    void OnFinishSelectConflictData(bool selectLocal)
    {
        if (Service.FinishChoice(selectLocal)) AskToReopen("need_reopen_app");
        else Welcome();
    }
}
