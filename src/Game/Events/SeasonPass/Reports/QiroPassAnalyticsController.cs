using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.LiveOps;
using static Oravine.Game.Events.SeasonPass.QiroPassAnalyticsType;
using static Oravine.Game.Events.SeasonPass.QiroPassLiveOpConst;

namespace Oravine.Game.Events.SeasonPass.Reports;

/// <summary>Adds to what a pass's views report what they don't know: the pass, the player's progress and the rewards that wait.</summary>
public sealed class QiroPassAnalyticsController : IDisposable
{
    private enum Press { Shown, Closed, Clicked }

    private static readonly Dictionary<QiroPassAnalyticsType, (string Page, Press Press)> Popups = new()
    {
        [StartPopupOpened] = (StartPopup, Press.Shown), [StartPopupClosed] = (StartPopup, Press.Closed), [StartPopupClicked] = (StartPopup, Press.Clicked),
        [EndPopupOpened] = (EndPopup, Press.Shown), [EndPopupClosed] = (EndPopup, Press.Closed), [EndPopupClicked] = (EndPopup, Press.Clicked),
        [MainPopupOpened] = (MainPopup, Press.Shown), [MainPopupClosed] = (MainPopup, Press.Closed), [MainPopupClicked] = (MainPopup, Press.Clicked),
        [OfferPopupOpened] = (OfferPopup, Press.Shown), [OfferPopupClosed] = (OfferPopup, Press.Closed), [OfferPopupClicked] = (OfferPopup, Press.Clicked),
        [PerksPopupOpened] = (PerksPopup, Press.Shown), [PerksPopupClosed] = (PerksPopup, Press.Closed), [PerksPopupClicked] = (PerksPopup, Press.Clicked),
        [InfoPopupOpened] = (InfoPopup, Press.Shown), [InfoPopupClosed] = (InfoPopup, Press.Closed), [InfoPopupClicked] = (InfoPopup, Press.Clicked),
        [VaultPopupOpened] = (VaultPopup, Press.Shown), [VaultPopupClosed] = (VaultPopup, Press.Closed), [VaultPopupClicked] = (VaultPopup, Press.Clicked),
        [EndEventRewardsPopupOpened] = (ClaimRewardsPopup, Press.Shown), [EndEventRewardsPopupClosed] = (ClaimRewardsPopup, Press.Closed),
        [EndEventRewardsPopupClicked] = (ClaimRewardsPopup, Press.Clicked),
        [FTUEPopupOpened] = (LiveOpConst.Ftue, Press.Shown), [FTUEPopupClosed] = (LiveOpConst.Ftue, Press.Closed), [FTUEPopupClicked] = (LiveOpConst.Ftue, Press.Clicked),
    };

    private readonly IQiroPassRewardsController _rewards;
    private readonly ILogger _logger;
    private readonly Subscriptions _subscriptions = new();

    private QiroPassLiveOpData? _data;
    private int _missionOverflowValue;

    public QiroPassAnalyticsController(ILogger logger, QiroPassLiveOpData? data, IQiroPassRewardsController rewards)
    {
        (_logger, _data, _rewards) = (logger, data, rewards);
        _subscriptions
            .On(SignalBus.Get<QiroPassAnalyticsSignal>(), SendAnalyticSignal)
            .On(SignalBus.Get<QiroPassTooltipOpenedSignal>(), InvokeTooltipSignal);
    }

    public bool IsLastMissionPassedWithOverflow => _missionOverflowValue != 0;

    // What buying the pass brings at once is no reward that waits on the path.
    private int UnclaimedRewardsCount =>
        _data == null ? 0 : _rewards.GetUnclaimedRewards().Count(reward => reward is not { MissionIndex: 0, RewardType: QiroPassRewardType.Paid });

    public void UpdateData(QiroPassLiveOpData data) => _data = data;

    /// <summary>Remembers what the player brings along into a new mission.</summary>
    public void UpdateMissionOverflow(QiroPassLiveOpState? oldState, QiroPassLiveOpState newState)
    {
        if (_data?.Config?.Missions is { Count: > 0 } missions && oldState?.MissionIndex != newState.MissionIndex)
            _missionOverflowValue = newState.CurrentAmount - missions[Math.Clamp(newState.MissionIndex, 0, missions.Count - 1)].StartPoint;
    }

    public void Dispose() => _subscriptions.Clear();

    private void SendAnalyticSignal(QiroPassAnalyticsTypeData request)
    {
        if (_data == null || request.EventId != _data.EventId)
            return;
        try
        {
            Send(request, _data);
        }
        catch (Exception e)
        {
            _logger.Error($"There is error of sending analytic for {request.Type} in Qiro Pass event {request.EventId}. The Error: {e.Message}", Tag);
        }
    }

    private void Send(QiroPassAnalyticsTypeData request, QiroPassLiveOpData data)
    {
        switch (request.Type)
        {
            case Activated:
                SignalBus.Get<QiroPassActivationSucceededSignal>().Invoke(new(data.EventId, data, UnclaimedRewardsCount));
                return;
            case BadgeAppeared:
                SignalBus.Get<QiroPassBadgeSignal>().Invoke(new(BadgeIn, Describe(), UnclaimedRewardsCount));
                return;
            case QiroPassAnalyticsType.BadgeClicked:
                SignalBus.Get<QiroPassBadgeSignal>().Invoke(new(QiroPassLiveOpConst.BadgeClicked, Describe(), UnclaimedRewardsCount));
                return;
        }

        if (!Popups.TryGetValue(request.Type, out var popup))
            throw new InvalidOperationException($"Analytics for Qiro Pass event does not contains action for: {request.Type}! Dispatcher id: {request.EventId}");

        var common = Describe(request.Source, popup.Page, popup.Page == OfferPopup && popup.Press != Press.Closed ? request.RenderedSku : null);
        switch (popup.Press)
        {
            case Press.Shown:
                SignalBus.Get<QiroPassPopupShownSignal>().Invoke(new(common, UnclaimedRewardsCount));
                break;
            case Press.Closed:
                SignalBus.Get<QiroPassPopupClosedSignal>().Invoke(new(common, UnclaimedRewardsCount, request.ClickSource));
                break;
            default:
                SignalBus.Get<QiroPassPopupClickedSignal>().Invoke(new(common, UnclaimedRewardsCount, request.ClickSource));
                break;
        }
    }

    private void InvokeTooltipSignal(ITooltipData tooltipData, string tooltipType, string page)
    {
        if (_data != null)
            SignalBus.Get<QiroPassTooltipClickedSignal>().Invoke(new(Describe(InfoPopup, page), tooltipData, tooltipType));
    }

    private QiroPassAnalyticsCommonData Describe(string source = "", string page = "", string? renderedSku = null) =>
        new(_data, _data!.EventId, _missionOverflowValue, source, page, renderedSku);
}
