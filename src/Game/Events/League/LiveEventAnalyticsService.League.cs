using Oravine.Game.Base.Common;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Reports;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics;

// The league, its blocks and its pop-ups.
public sealed partial class LiveEventAnalyticsService
{
    private Lazy<QiroMasterService> _leagueService = null!;
    private Lazy<QiroMasterController> _leagueController = null!;

    private QiroMasterService League => _leagueService.Value;

    private QiroMasterController Contest => _leagueController.Value;

    private int Rank => Contest.TryGetMyPlayerRank(out var rank) ? rank : 0;

    public void SendEnterQiroMasterStat(bool joined) => CreateEvent("EnterQiroMasters").AddParam("is_claimed_successfully", joined.ToAnalyticsBool()).Send();

    public void SendEnterQiroMasterFlowStat(EnterQiroMastersFlowStep step) => CreateEvent("EnterQiroMastersFlow").AddParam("qiro_masters_enter_step", step).Send();

    public void SendGemCompletedStat() => CreateEvent("gem_completed").AddParam("gem_completed", League.GetCompletedGemCount()).Send();

    public void SendCorrectionEvent(int currentLotus, int levelsToPlay, int lotusNeededToFinish, int lotusToBe) =>
        SendLotus(CreateEvent("lotus_correction").AddParam("current_lotus", currentLotus), levelsToPlay, lotusNeededToFinish, lotusToBe);

    public void SendLotusCheckEvent(int levelsToPlay, int lotusNeededToFinish, int lotusToBe) =>
        SendLotus(CreateEvent("lotus_check"), levelsToPlay, lotusNeededToFinish, lotusToBe);

    public void SendConversionBlockLevelFixEvent(int conversionLevelCount) =>
        CreateEvent("conversion_block_level_fix").AddParam("conversion_level_count", conversionLevelCount).Send();

    public void SendEnterQiroMastersClaimedStat(bool claimed) =>
        WithLeagueEvent(CreateEvent("QiroMastersClaimed").AddParam("is_claimed_successfully", claimed.ToAnalyticsBool())).Send();

    public void SendQiroMasterBlockJourney()
    {
        var blocks = League.GetAllBlocks();
        var journey = CreateEvent("block_journey")
            .AddParam("level_to_enter_qiromasters", League.GetTotalLevelCountOfBlocks(blocks))
            .AddParam("initial_blocks", NamesOf(League.GetInitialBlocks()))
            .AddParam("blocks", NamesOf(blocks))
            .AddParam("gem_completed", League.GetCompletedGemCount());
        WithLevelOrigin(journey).Send(flushImmediately: true);
    }

    public void SendBlockTransitionStat(bool configFound)
    {
        var transition = CreateEvent("block_transition").AddParam("config_found", configFound.ToAnalyticsBool()).AddParam("blocks", NamesOf(League.GetAllBlocks()));
        if (League.TryGetCurrentCollectableProgressData(out var gem))
            transition.AddParam("collectable_id", gem.collectableId).AddParam("collectable_count", gem.currentProgress);
        transition.Send(flushImmediately: true);
    }

    public void SendQiroMasterLeagueScreenShownStat() =>
        CreateEvent("OVLeagueScreenShown").AddParamIfNotNull("ov_crown_count", Contest.HasJoined() ? Contest.GetProgress() : null).AddParam("rank", Rank).Send();

    public void SendQiroMasterEndScreenOpenStat()
    {
        var opened = CreateEvent("OVEndScreenOpen");
        if (Contest.HasJoined())
            WithLeagueEvent(opened.AddParam("ov_crown_count", Contest.GetProgress()));
        opened.AddParam("player_rank", Rank).Send();
    }

    public void SendYouHaveQualifiedPopupShownStat() => CreateEvent("YouHaveQualifiedPopUpShown").Send();

    public void SendUpdatePopupShownStat() => CreateEvent("update_popup_shown").Send();

    public void SendOnNotEnoughLotusPopUpOpenStat() => CreateEvent("on_no_lotus_view").Send();

    public void SendQiroMasterIntroductionPopupDisplayed(string message, string source) =>
        SendEnterQiroMasterIntroduction("qiromasters_introduction_popup_displayed", message, source);

    public void SendQiroMasterIntroductionPopupClosed(string message, string source, string? closeReason) =>
        SendEnterQiroMasterIntroduction("qiromasters_introduction_popup_closed", message, source, closeReason);

    public void SendQiroMasterIntroductionPlayClicked(string message, string source) =>
        SendEnterQiroMasterIntroduction("qiromasters_introduction_play_clicked", message, source);

    private static string NamesOf(IEnumerable<QiroBlock> blocks) =>
        string.Concat(blocks.Where(block => !string.IsNullOrEmpty(block.uniqueId)).Select(block => $"{block.uniqueId}-"));

    [Inject]
    private void InjectLeague(Lazy<QiroMasterService> service, Lazy<QiroMasterController> controller) =>
        (_leagueService, _leagueController) = (service, controller);

    private void SendLotus(IAnalyticsEvent analyticsEvent, int levelsToPlay, int lotusNeededToFinish, int lotusToBe) => analyticsEvent
        .AddParam("levels_to_play", levelsToPlay)
        .AddParam("lotus_needed_to_finish", lotusNeededToFinish)
        .AddParam("lotus_to_be", lotusToBe)
        .AddParam("blocks", NamesOf(League.GetAllBlocks()))
        .Send();

    private void SendEnterQiroMasterIntroduction(string name, string message, string source, string? reason = null) => CreateEvent(name)
        .AddParam("ever_in_leaderboard", QiroMasterGeneralStats.IsInLeaderBoardEver)
        .AddParam("is_in_leaderboard", Player.QiroMasterInLeaderboard().ToAnalyticsBool())
        .AddParam("message_name", message)
        .AddParam("popup_shown_cooldown", QiroMasterIntroductionConfigData.Instance.model.popupShownCooldown)
        .AddParam("source", source)
        .AddParamIfNotNull("reason", NullIfEmpty(reason))
        .Send();

    private IAnalyticsEvent WithLeagueEvent(IAnalyticsEvent analyticsEvent)
    {
        Contest.GetSavedQiroMastersEventId(out var eventId);
        return analyticsEvent.AddParam("qiro_master_event_id", eventId).AddParam("qiro_master_configuration_id", eventId);
    }
}
