using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.LiveOps;
using Oravine.Game.Events.Tournaments.Actions;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Tutorials;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Events.Tournaments.Views;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Widgets.Icons;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments.Flow;

/// <summary>Shows one event's badge, and queues its pop-ups. A pop-up that waits or is open is not queued again.</summary>
public sealed partial class TournamentLiveOpViewController(
    IPlayerUIPublicInfoService playerInfo, IActionSequencerService sequencer, IRemoteBundlesService bundles, IPopupService popups, IIconService icons, ILogger logger,
    TutorialsDataModel tutorials, IAssetManager assetManager, IConfigDefaultsService config)
{
    private ITournamentViewDataController _viewData = null!;
    private TournamentIconView? _iconView;
    private bool _isIconWanted;
    private TournamentInfoComponent? _currentInfoPopUp;
    private IAction? _joinAction;
    private IAction? _tableAction;
    private bool _isTournamentEndPopUpDisplayed;
    private bool _isInfoPopupDisplayed;
    private bool _isBadgeAccumulationDisplayed;

    public string Id { get; private set; } = "";

    public string? EventType { get; private set; }

    public string? EventSubType { get; private set; }

    public bool IsTournamentJoinPopUpDisplayed => _joinAction != null;

    /// <summary>Not while it waits for its turn, which may take a whole level.</summary>
    public bool IsPageDisplayed => _joinAction is { IsRunning: true } || _tableAction is { IsRunning: true };

    private TournamentIconView? Badge => _iconView.Exists() ? _iconView : null;

    public void Initialize(ITournamentViewDataController tournamentViewDataController) => _viewData = tournamentViewDataController;

    /// <summary>Waits for the lobby.</summary>
    public async Task<TournamentIconView?> ShowIcon(TournamentBadgeViewData badgeViewData)
    {
        _isIconWanted = true;
        var shown = await icons.ShowIcon(_iconAsset!, badgeViewData, badgeViewData.IconContainerType);
        _iconView = _isIconWanted ? shown as TournamentIconView : null;
        // The window before a level grows by its banner, which must not come when the player reaches for the button.
        _iconView?.Owner.Add(new PopupWarmth(assetManager, [.. new[] { _popupAsset!, _joinPopupAsset!, PreLevelAsset }.OfType<IAsset>()]));
        ShowBadgeRankAndStatusIndicators(_viewData.CreateTournamentBadgeViewData());
        return shown as TournamentIconView;
    }

    /// <summary>Also calls back a badge that is still on its way.</summary>
    public async Task HideIcon(IconContainerType containerType)
    {
        if (!_isIconWanted)
            return;
        (_isIconWanted, _iconView) = (false, null);
        await icons.HideIcon(Id, containerType);
    }

    public void ShowBadgeRankAndStatusIndicators(TournamentBadgeViewData badgeViewData)
    {
        Badge?.UpdateData(badgeViewData);
        Badge?.HandleBadgeRankIndicator();
        Badge?.HandleTournamentStatusBadgeIndicator();
    }

    public void BadgeResetStatus() => Badge?.BadgeResetStatus();

    public void ShowLoader() => Badge?.ShowHideToggleIconLoader(true);

    public void HideLoader() => Badge?.ShowHideToggleIconLoader(false);

    public void ShowPlayerUIInfoPopup(string source) => playerInfo.OpenCredentialsPopup(source, priority: 1);

    public Task ShowInfo(string source) => ShowTournamentInfoPopup(source, showFtue: false);

    public Task ShowFtue(string source) => ShowTournamentInfoPopup(source, showFtue: true);

    public void CloseInfoPopUp() => _currentInfoPopUp?.Close();

    public bool IsStreakQuestFtueDue(string part) =>
        EventType == TournamentLiveOpConst.StreakQuest && config.GetToggle(StreakQuestFtueToggleKey, false) && _ftueParts.Count > 0
        && !tutorials.GetMetaData(EventSubType ?? "", part, false);

    public void ShowJoin(string source)
    {
        if (IsTournamentJoinPopUpDisplayed)
            return;
        var (_, status, viewData) = _viewData.GetTournamentPopupBaseViewData(source);
        LeaderboardUserStatus[] allowed = EventType switch
        {
            Tournament => [LeaderboardUserStatus.BeforeLb],
            Race => [LeaderboardUserStatus.PreEnroll],
            _ => [LeaderboardUserStatus.PreEnroll, LeaderboardUserStatus.Completed],
        };
        var teaches = status == LeaderboardUserStatus.PreEnroll && IsStreakQuestFtueDue(StreakQuestFtueFirstPart);
        var join = new TournamentShowJoinPopupAction(viewData.Priority, Id, source, _joinPopupAsset!, _viewData, allowed) { Teaches = teaches };
        var action = new TournamentFrequencyAction($"{Id}_TournamentPreLeaderboard_{source}", join, TriggerOf(viewData, source)) { OutlastsLevel = source != BadgeClicked };
        _joinAction = action;
        WhenOver(action, () => _joinAction = null);
        if (teaches)
            SignalBus.Get<AddStreakTutorialAction>().Invoke(SequenceKind.Lobby, action);
        else
            sequencer.AddAction(SequenceKind.Lobby, action);
    }

    public void ShowTournamentPopup(string source)
    {
        if (_tableAction != null)
            return;
        var viewData = _viewData.GetTournamentPopupBaseViewData(source).ViewData;
        var teaches = KindsOf(source) == SequenceKind.Lobby && IsStreakQuestFtueDue(StreakQuestFtueSecondPart);
        var board = new ShowLeaderboardPopupAction(viewData.Priority, Id, EventType, source, _popupAsset!, _viewData, _endRoundPopupAsset) { Teaches = teaches };
        var action = new ShowLeaderboardPopupFrequencyAction($"{Id}_TournamentLeaderboard_{source}", board, TriggerOf(viewData, source));
        _tableAction = action;
        WhenOver(action, () => _tableAction = null);
        if (teaches)
            SignalBus.Get<StartStreakQuestFtueSignal>().Invoke(new(Id, EventSubType ?? "", SequenceKind.Lobby, action, 0));
        else
            sequencer.AddAction(KindsOf(source), action);
    }

    public void ShowTournamentEndRoundPopup(TournamentEndRoundPopupViewData data)
    {
        if (_isTournamentEndPopUpDisplayed)
            return;
        if (_endRoundPopupAsset == null)
        {
            logger.Error($"Can't open end round popup since info asset is null, {Id}", Tournament);
            return;
        }

        var action = new ShowEndRoundPopupAction(data.ViewData.Priority, Id, _endRoundPopupAsset, data);
        _isTournamentEndPopUpDisplayed = true;
        WhenOver(action, () => _isTournamentEndPopUpDisplayed = false);
        sequencer.AddAction(KindsOf(data.Source), action);
    }

    public void ShowBadgePointsAccumulation(int priority)
    {
        if (Badge is not { } badge || _isBadgeAccumulationDisplayed)
            return;
        var action = new TournamentBadgeAccumulationPointsViewAction(badge, Id, priority, _viewData);
        _isBadgeAccumulationDisplayed = true;
        WhenOver(action, () => _isBadgeAccumulationDisplayed = false);
        sequencer.AddAction(SequenceKind.Lobby, action);
    }

    private static SequenceKind KindsOf(string source) => source switch
    {
        ContinueWinScreen or HomeWinScreen => SequenceKinds.Any,
        LiveOpConst.AreYouSure or Restart => SequenceKind.Loading | SequenceKind.Level,
        _ => SequenceKind.Lobby,
    };

    private static LiveOpTriggerData TriggerOf(TournamentLiveOpViewData viewData, string source) =>
        viewData.DisplayTriggers?.Find(trigger => trigger.Trigger == source) ?? new(Frequency: 1, FirstRun: 1, Capping: 0, source);

    private static void WhenOver(IAction action, Action then)
    {
        action.Completed += _ => then();
        action.Cancelled += _ => then();
    }

    // The help opens at once, above whatever has asked for it.
    private async Task ShowTournamentInfoPopup(string source, bool showFtue)
    {
        if (_isInfoPopupDisplayed)
        {
            logger.Warning($"Info popup is already displayed, Source {source}.", Tournament);
            return;
        }

        _isInfoPopupDisplayed = true;
        try
        {
            var data = _viewData.CreateInfoPopupViewData(source) with { ShouldShowFtue = showFtue };
            if ((_currentInfoPopUp = await popups.ShowAsync(_infoAsset!, data) as TournamentInfoComponent) is not { } view)
            {
                logger.Error($"Can't open info popup, {_infoAsset}, {Id}", Tournament);
                return;
            }

            if (showFtue)
                view.ShowFtue(source);
            else
                view.ShowInfo(source);
            await view.WhenClosed();
        }
        finally
        {
            (_currentInfoPopUp, _isInfoPopupDisplayed) = (null, false);
        }
    }
}
