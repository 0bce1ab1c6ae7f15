using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>The pass's own words.</summary>
public sealed class QiroPassLiveOpConst : LiveOpConst
{
    public const string QiroPass = "pass";
    public const string SeasonalPass = "seasonal_pass";

    /// <summary>The tag in the log.</summary>
    public const string Tag = "QiroPassV2";

    /// <summary>The toggle of the tutorial.</summary>
    public const string FtueKey = "qiro_pass_ftue";

    public const string SaleBadgeDiscountKey = "vq_sale_%_off_badge_indication";
    public const string SaleStampDiscountKey = "vq_sale_stamp_pass_line2";

    // The pop-ups, as reports name them. Some are also the names of their templates.
    public const string MainPopup = "main_popup";
    public const string InfoPopup = "info_popup";
    public const string PerksPopup = "perks_popup";
    public const string VaultPopup = "vault_popup";
    public const string StartPopup = "start_popup";
    public const string EndPopup = "end_popup";
    public const string ClaimRewardsPopup = "rewards_popup";
    public const string OfferPopup = "offer_popup";

    public const string Vault = "vault";
    public const string EventStarted = "event_started";
    public const string Partial = "partial";
    public const string Full = "full";
    public const string BadgeIn = "badge_in";

    /// <summary>Written otherwise than by the other events.</summary>
    public new const string BadgeClicked = "badge_clicked";

    public const string TooltipOpened = "tooltip_opened";
    public const string Lobby = "lobby";

    /// <summary>What a price shows until there is one.</summary>
    public const string Loading = "LOADING";

    // Perks, and their order wherever they are shown.
    public const string DailyPuzzleTicketPerk = "additionalTicketDailyPuzzle";
    public const string GoldenAvatarPerk = "goldenFrameAndName";
    public const string UpgradeLivesPerk = "increaseLivesRefillTo8";
    public const int DailyPuzzleTicketPriority = 0;
    public const int GoldenAvatarPriority = 1;
    public const int UpgradeLivesPriority = 2;

    /// <summary>Among the perks' pictures, the one that stands for a chest.</summary>
    public const string GenericChestReplacePerk = "genericChest";

    // The last part of a reward's id.
    public const string FreeRewardTag = "freeReward";
    public const string PaidRewardTag = "paidReward";

    /// <summary>In seconds.</summary>
    public const float OpenPopupDelay = 0.3f;

    /// <summary>In seconds.</summary>
    public const float CompletePurchaseDelay = 1;

    public static readonly IReadOnlyList<string> QiroPassEventTypes = [QiroPass];
    public static readonly IReadOnlyList<string> QiroPassEventSubTypes = [SeasonalPass];

    private QiroPassLiveOpConst() { }
}

public static class QiroPassAnalyticsConst
{
    public const string EventEnd = "event_end";
}
