/*
 * Looks for a gift id in the welcome link and offers its gifts on the WelcomeBackScreen. The id
 * must be unclaimed on this device and the enabled configuration must list gifts for it; otherwise
 * the action completes at once. The screen calls back into Claim, which queues the gifts and sets
 * the flag that FindUnclaimedGiftId reads. Completion waits for the animation that
 * OnCompleteAction starts.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Rewards.Greetings;

/// <summary>Pays the gift that a welcome link names, once on each device.</summary>
public sealed class DeeplinkGameAction(int priority) : GameAction(priority)
{
    private const string Scheme = "oravine";
    private const string Host = "welcome";

    private IDeeplinkService _deeplinkService = null!;
    private ISaveLoadData<DeeplinkRewardConfigDataModel> _config = null!;
    private LiveEventAnalyticsService _analytics = null!;

    [Inject]
    public void Construct(IDeeplinkService deeplinkService, ISaveLoadData<DeeplinkRewardConfigDataModel> config, LiveEventAnalyticsService analytics) =>
        (_deeplinkService, _config, _analytics) = (deeplinkService, config, analytics);

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        // The list pattern demands at least one gift, so an unknown id and an empty list both end
        // here. The screen shows only the first gift, but Claim pays the whole list.
        if (FindUnclaimedGiftId() is not { } giftId || _config.Load() is not { isEnabled: true } config
            || config.rewards.GetValueOrDefault(giftId) is not { gifts: [var first, ..] gifts })
        {
            Complete();
            return;
        }

        _analytics.SendWelcomeBackScreenOpen(giftId);
        var arguments = new WelcomeBackScreenArguments(first, onClaimed: () => Claim(giftId, gifts))
        {
            OnCompleteAction = () => CollectibleAnimationManager.Instance.StartToAnimate(Complete),
        };
        UIContainer.Instance!.ScreenManager.OpenScreen(WelcomeBackScreen.Name, arguments);
    }

    /// <summary>
    /// Claim writes this key and FindUnclaimedGiftId reads it: the id "spring" becomes
    /// "welcome_spring". Another format would make gifts that were already taken payable again.
    /// </summary>
    private static string ClaimKey(string giftId) => $"welcome_{giftId}";

    /// <summary>
    /// Null stands for three cases: the link has another scheme or host, it has no gift field, or
    /// its gift is already marked as claimed.
    /// </summary>
    private string? FindUnclaimedGiftId() =>
        _deeplinkService.CheckDeeplink(Scheme, Host, out var query) && query.TryGetValue("gift", out var giftId) && !Preferences.Current.GetBool(ClaimKey(giftId))
            ? giftId
            : null;

    // Marked with the grant, and by the id that was shown: another link may have arrived meanwhile.
    private void Claim(string giftId, List<GiftData> gifts)
    {
        _analytics.SendWelcomeBackClickedClaimed(giftId);
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Deeplink);
        gifts.ForEach(gift => GiftManager.QueueGiftData(gift, payload));
        Preferences.Current.Set(ClaimKey(giftId), true);
    }
}
