using Boot;
using Campaign;
using Login;
using Outside;
using VelFirebase;

namespace GiftCode;

/// <summary>
/// Gives the player the gift of a typed code, once. If the server shows the gift in advance, the claim is saved before the code is used up, and
/// removed in the save that adds the gift, so that an interruption loses no gift.
/// </summary>
public sealed class GiftCodeClaimService
{
    readonly GiftCodeConfigData _config = Host.Settings.GiftCodes;
    readonly IGiftCodes _codes;
    bool _isAsking;

    public GiftCodeClaimService() => _codes = _config.apiHost.Length > 0 ? new GiftCodeService(_config) : Host.Outside.GiftCodes;

    /// <summary>Claims a code and shows the player the result.</summary>
    /// <returns>Whether the code has taken effect.</returns>
    public async Task<bool> ClaimGiftCode(string giftCode)
    {
        if (_isAsking) return false;
        if (giftCode.Length == 0) return Refuse(LogicCode.GIFT_CODE_IS_EMPTY);
        if (giftCode == _config.cheatGiftCode)
        {
            PlayerService.ChangeCheatStatus();
            LogHelper.LoadReporter();
            UIService.ShowToastNotification(PlayerService.IsCheating ? "Cheat ACTIVE" : "Cheat NOT ACTIVE");
            return true;
        }
        if (giftCode == _config.turnOffUiGiftCode)
        {
            this.Pub(MessageId.turn_off_hub_ui);
            return true;
        }
        if (!Host.Outside.Device.IsOnline) return Refuse(LogicCode.NEED_CONNECT_INTERNET);
        _isAsking = true;
        try
        {
            return OnClaimGiftCode(await Ask(await FindPlayer(), giftCode), giftCode);
        }
        finally
        {
            _isAsking = false;
        }
    }

    /// <summary>Delivers the gifts of claims that were interrupted or got no answer.</summary>
    /// <returns>Whether a gift was delivered.</returns>
    public async Task<bool> DeliverClaimed()
    {
        if (_isAsking || Tracking.Claims.Count == 0 || !Host.Outside.Device.IsOnline) return false;
        bool hasDelivered = false;
        _isAsking = true;
        try
        {
            string playerId = await FindPlayer();
            foreach (string code in Tracking.Claims.Keys.ToArray())
            {
                var answer = await Ask(playerId, code);
                if (answer.Code == GiftCodeAnswer.Success) hasDelivered |= OnClaimGiftCode(answer, code);
            }
            return hasDelivered;
        }
        finally
        {
            _isAsking = false;
        }
    }

    /// <summary>Claims a code, unless its gift is known to be invalid or to have nothing for this player.</summary>
    async Task<GiftCodeAnswer> Ask(string playerId, string code)
    {
        string? unanswered = Tracking.Claims.GetValueOrDefault(code);
        var answer = await _codes.Check(playerId, code);
        if (answer.Code == GiftCodeAnswer.Success)
        {
            // Some servers send the gift's contents only in their answer to the claim.
            if (answer.Data != null)
            {
                if (GiftCodeMessage.Read(answer.Data, out _) is not { IsWorthClaiming: true }) return answer;
                Tracking.BeginClaim(code, answer.Data);
                if (!Singleton.Of<PlayerSaveLoadService>().SaveNow()) return new(GiftCodeAnswer.Fail);
            }
            answer = await _codes.Claim(playerId, code);
        }
        if (!answer.IsRefusal) return answer;
        // An earlier claim without an answer may have used up the code, so the player gets the gift that was saved for that claim.
        if (unanswered != null && answer.Code is GiftCodeAnswer.NotFound or GiftCodeAnswer.AlreadyUsed or GiftCodeAnswer.Expired)
            return new(GiftCodeAnswer.Success, unanswered);
        Tracking.EndClaim(code);
        Singleton.Of<PlayerSaveLoadService>().SaveNow();
        return answer;
    }

    static TrackingService Tracking => PlayerService.TrackingService;

    static async Task<string> FindPlayer()
    {
        var firebase = Singleton.Of<FirebaseService>();
        if (firebase.GetPlayerId().Length == 0) await Singleton.Of<LoginService>().Login(AuthMethod.LOGIN_GUEST);
        return firebase.GetPlayerId();
    }

    static bool OnClaimGiftCode(GiftCodeAnswer answer, string code)
    {
        if (answer.Code != GiftCodeAnswer.Success)
        {
            string reason = $"gift_code_error_{answer.Code}";
            UIService.ShowToastNotification(GetLocalizedString(Has(reason, GetSelectedLocale()) ? reason : $"gift_code_error_{GiftCodeAnswer.Fail}"));
            return false;
        }
        if (GiftCodeMessage.Read(answer.Data, out string? fault) is not { } message)
        {
            LogHelper.LogError("GIFT CODES", $"The code '{code}' is refused until its gift is fixed: {fault}");
            return Refuse(LogicCode.GIFT_CODE_REWARD_IS_EMPTY);
        }
        if (!message.IsWorthClaiming)
        {
            Tracking.EndClaim(code);
            UIService.ShowToastNotification(GetLocalizedString("gift_code_behind"));
            return false;
        }
        AddGiftCodeReward(message, code);
        return true;
    }

    static void AddGiftCodeReward(GiftCodeMessage message, string code)
    {
        if (message.LeadsOn)
        {
            ManagerModeCampaign.GoTo(message.CampaignStageReward);
            UIService.ShowToastNotification(GetLocalizedString("gift_code_way", CampaignHelper.GetLocalizeStage(message.CampaignStageReward)));
        }
        var paid = ResourceService.AddAll(message.GetRewards(), EarnSource.gift_code, code, ResourceFromType.normal);
        paid.AddRange(PlayerService.IAPService.Deliver(message.IAPPack ?? ""));
        // The code is used up, so its gift is saved at once.
        Tracking.EndClaim(code);
        Singleton.Of<PlayerSaveLoadService>().SaveNow();
        UIService.ShowRewards(ResourceService.CombineResources(paid));
    }

    static bool Refuse(int logicCode)
    {
        UIService.ShowLogicCodePopup(logicCode);
        return false;
    }
}
