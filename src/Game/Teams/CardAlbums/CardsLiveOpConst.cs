using Oravine.Game.Base.Network;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>The album's names for assets, settings and marks.</summary>
public sealed class CardsLiveOpConst : LiveOpConst
{
    public const string CardsLogsTag = "cards";
    public const string CardsEventType = "seasonal_album";
    public const string CardsEventTypeEventSubType = "seasonal_album_seasonal_album";

    public const string AlbumAsset = "album";
    public const string SetsColorsAsset = "setcolor";
    public const string SeasonalPack = "season_started_pack";
    public const string AlbumCompleteThemeImage = "theme";
    public const string UnlockPopup = "unlock";
    public const string SetPopupAsset = "set";
    public const string CardPopupAsset = "card";
    public const string CompletionPopupAsset = "complete";
    public const string EndEventPopup = "end";
    public const string ReCompletePopup = "recompletion";
    public const string StartPopup = "start";
    public const string SendPopup = "send";
    public const string ConfirmPopup = "confirm";
    public const string Received = "receive";
    public const string TutorialStep1 = "cards_ftue_step1";
    public const string TutorialStep2 = "cards_ftue_step2";
    public const string TutorialStep3 = "cards_ftue_step3";
    public const string TutorialStep4 = "cards_ftue_step4";
    public const string TutorialStep5 = "cards_ftue_step5";

    public const string TradingGiftType = "card";
    public const string TradingGiftSource = "cards";
    public const string SeasonalPackGrantedKey = "seasonalPackGranted";
    public const string UnlockPopupKey = "unlock_popup_shown";

    public const string TradingToggleDefaultKey = "cards_trading";
    public const string TradingTtlDefaultKey = "cards_trading_extra_ttl";
    public const string TradingAnalyticsMaxReportKey = "cards_trading_max_report";
    public const string TtlDaysOffset = "cards_ttl_days_offset";
    public const string CardsPostRewardsPriority = "cards_post_rewards_priority";
    public const string TutorialToggle = "albums_ftue";
    public const string AlbumScreenLobbyIndex = "album_screen_lobby_index";
    public const string PopupsCloseDelay = "cards_popups_close_delay";

    /// <summary>Added to the priority of the album's actions until the player has seen its tutorial.</summary>
    public const int FtuePriority = 10000;

    /// <summary>The steps that have an asset; the fourth is a part of the third.</summary>
    public static readonly IReadOnlyList<string> TutorialAssets = [TutorialStep1, TutorialStep2, TutorialStep3, TutorialStep5];
}

/// <summary>The settings that several parts of the album read, each with its default.</summary>
internal static class CardsSettings
{
    public static bool HasAlbumTutorial(this IConfigDefaultsService settings) => settings.GetToggle(CardsLiveOpConst.TutorialToggle, false);

    public static bool HasCardTrading(this IConfigDefaultsService settings) => settings.GetToggle(CardsLiveOpConst.TradingToggleDefaultKey, false);

    public static int AlbumPageIndex(this IConfigDefaultsService settings) => settings.GetClientDefault(CardsLiveOpConst.AlbumScreenLobbyIndex, 1);

    /// <summary>Until when the records of a season with this end are kept.</summary>
    public static long SeasonTtl(this IConfigDefaultsService settings, long endDate) =>
        endDate + (long)((double)settings.GetClientDefault(CardsLiveOpConst.TtlDaysOffset, 7f) * TimeSpan.MillisecondsPerDay);

    /// <summary>Until when a card gift of a season with this end is kept.</summary>
    public static long CardGiftTtl(this IConfigDefaultsService settings, long endDate) =>
        endDate + settings.GetClientDefault(CardsLiveOpConst.TradingTtlDefaultKey, 14) * TimeSpan.MillisecondsPerDay;
}
