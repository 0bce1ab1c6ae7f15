using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Teams.CardAlbums;

/// <param name="RewardKey">The id under which the reward is recorded as claimed.</param>
/// <param name="id">The set's or the album's.</param>
public sealed record AlbumCompletePopupData(
    string RewardKey, GenericRewardsData? Reward, CardsLiveOpData LiveOpData, IAsset? AlbumThemeImage, SetViewData? SetViewData, CompletionPopupType Type, string id);

public sealed record CardPopupViewData(CardViewData ViewData, Color Color, CardsTradingViewData TradingViewData);

/// <param name="OnConfirm">Gets the player's choice, and the pop-up's page and source names.</param>
public sealed record TradeConfirmationPopupViewData(FriendDataModel FriendDataModel, CardViewData CardViewData, Color Color, Action<bool, string, string>? OnConfirm);

/// <summary>A received card, with its sender when that is a known player.</summary>
public sealed record ReceivedPopUpPayload(CardViewData CardViewData, FriendDataModel? FriendDataModel, Color Color, bool IsTeamGift = false);

/// <param name="Source">What opened the pop-up; empty to report the pop-up's own.</param>
public sealed record CardsSpecialEventPopupViewData(GenericRewardsData? RewardsData, string Source);

public sealed record CardsEventStartPopupViewData(int Round, CardsSpecialEventPopupViewData SpecialEventData);

/// <summary>The sets in the order of their positions, and the position of the one in view.</summary>
public sealed class SetsHolderViewData(List<SetViewData> sets, int currentSetPosition)
{
    public List<SetViewData> Sets { get; } = sets;

    public int CurrentSetPosition { get; set; } = currentSetPosition;
}

/// <summary>How many cards the player has sent today, and may send.</summary>
public sealed class CardsTradingViewData(int dailyTradingAmount, int dailyLimit, bool enabled)
{
    public event Action? TeamQuotaChanged;

    public BindableProperty<TimeSpan> TimeToNextReset { get; } = new();

    public int DailyTradingAmount { get; set; } = dailyTradingAmount;

    public int DailyLimit { get; set; } = dailyLimit;

    public bool Enabled { get; } = enabled;

    public bool UsesTeamQuota { get; private set; }

    public int RemainingCardsToSend => DailyLimit - DailyTradingAmount;

    public void SetTeamQuota(int remaining, int limit)
    {
        if (UsesTeamQuota && limit == DailyLimit && remaining == RemainingCardsToSend)
            return;

        (UsesTeamQuota, DailyTradingAmount, DailyLimit) = (true, limit - remaining, limit);
        TeamQuotaChanged?.Invoke();
    }
}
