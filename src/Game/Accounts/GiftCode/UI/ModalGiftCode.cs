using GiftCode;
using Mail;
using Utils;

namespace UI;

/// <summary>Window in which the player types a gift code.</summary>
public sealed class ModalGiftCode : ModalFrame
{
    readonly MailBox _box = new();
    readonly InputField _inputField;
    double _emptiedAt;

    public ModalGiftCode() : base(GetLocalizedString("gift_code"))
    {
        Body.Add(_box);
        Body.Add(Pieces.Paragraph(Styles.Body with { Size = 32 }, GetLocalizedString("gift_code_text"), Align.Center).Sized(Width - 80, 0));
        _inputField = AddInput(GetLocalizedString("enter_gift_code")).Named("code");
        _inputField.Submitted += () => OnClickClaim().Forget();
        var claimBtn = new BaseButtonUI(ButtonLook.Primary, GetLocalizedString("gift_code_claim")).Named("claim");
        claimBtn.OnClick += () => OnClickClaim().Forget();
        AddButtons((claimBtn, 1));
    }

    public override Task Initialize(object?[] args)
    {
        _box.Fill(true);
        return Task.CompletedTask;
    }

    async Task OnClickClaim()
    {
        string code = _inputField.Text.Trim().ToLowerInvariant();
        // The first tap of a double tap has already emptied the field.
        if (code == "" && Loop.RealTime - _emptiedAt < Attention.Glance) return;
        await WaitFor(Singleton.Of<GiftCodeClaimService>().ClaimGiftCode(code));
        // Without a network the code stays in the field, to be tried again.
        if (!this.IsAlive() || !UtilityGame.CheckInternetConnection()) return;
        _emptiedAt = Loop.RealTime;
        _inputField.Text = "";
    }

    static async Task WaitFor(Task claim)
    {
        if (!claim.IsCompleted) UIService.OpenLoadingActivity();
        try { await claim; }
        finally { UIService.CloseLoadingActivity(); }
    }
}
