using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.SeasonPass.Badge;
using Oravine.Game.Events.SeasonPass.Views.Bars;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>
/// The pass's badge in the lobby: its time, the mission under way, the rewards that wait, and the points since the player
/// last looked. It remembers for each pass what it has shown.
/// </summary>
public sealed class QiroPassIconView : IconView, IQiroPassIconView
{
    private const float AnimationDuration = 0.99f;

    private readonly EventBadge _tile;
    private readonly TimerViewWithEnd _timer;
    private readonly QiroProgressBar _progressBar;
    private readonly GenericProgressAccumulationComponent _accumulation;
    private readonly GenericProgressRewardIndicationComponent _rewardIndication;
    private readonly ScenarioBase _badgeRegular;
    private readonly SaleBadgeAnimator _saleBadge;
    private readonly LocalizedText _saleDiscountText;
    private QiroPassIconViewData? _iconData;

    public QiroPassIconView()
    {
        _tile = IconTile.Make("icons/ticket", this, hasMark: false);
        _timer = new(_tile.CaptionLabel, TimeFormatterKind.LegacyDurationFormatter);
        var bar = _tile.AddBar(Tone.Green);

        var marks = new GenericProgressBadgeMarks();
        (_accumulation, _rewardIndication) = (marks.Accumulation, marks.RewardIndication);
        _badgeRegular = new Scenario { _ => _tile.Jump(0.12f, 0.4f) };
        var sale = SaleBadgeAnimator.Make("", out _saleBadge);
        _saleDiscountText = new(name: "Discount") { Inset = new(13, 13, 20, 20), Style = Lettering.On(Tone.Red, 28) with { Wrap = true } };
        (sale.Size, sale.Anchor, sale.Offset) = (new(104), Side.TopLeft, new(8, -22));
        sale.Add(_saleDiscountText);

        _tile.Content = [marks, sale, _timer, _progressBar = new(bar), _badgeRegular];
        _tile.CaptionStrip.Active = true;
    }

    private bool HasNewRewards => _iconData!.NewlyCompletedMissions.Exists(mission => !mission.IsBonusVault);

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        if (data is not QiroPassIconViewData passData)
            return;
        _iconData = passData;
        (_tile.Active, _tile.Name) = (true, $"Badge {data.Id}");
        StoreData(visualisedRewards: true);
        InitializeBadgeHolder(withIntro: true).Forget(QiroPassLiveOpConst.Tag);
        Subscriptions.Of(this).On(SignalBus.Get<QiroPassBadgeUpdatedSignal>(), UpdateIconData);
        SetTimer();
        SetSale();
    }

    public async Task InitializeBadgeHolder(bool withIntro)
    {
        Report(QiroPassAnalyticsType.BadgeAppeared);
        var shown = Task.WhenAll(HandleProgressBar(withIntro), HandleRewardIndication(withIntro), SetBadgeState(withIntro));
        if (!withIntro)
            await HandleAccumulationProgress();
        await shown;
    }

    public async Task ShowLobbyAnimation()
    {
        _iconData!.VisualisedAllRewards = _iconData.CurrentMission.Index == _iconData.PreviousMission.Index;
        await HandleAccumulationProgress();
        await HandleProgressBar(withIntro: true);
        await Task.WhenAll(HandleRewardIndication(withIntro: true), SetBadgeState(withIntro: false));
        StoreData(visualisedRewards: false);
    }

    public override void OnClickOnline()
    {
        SignalBus.Get<QiroPassShowMainPopupSignal>().Invoke(_iconData!.Id, QiroPassLiveOpConst.BadgeClicked);
        Report(QiroPassAnalyticsType.BadgeClicked);
        StoreData(visualisedRewards: true);
    }

    protected override void OnEnable()
    {
        if (_iconData == null)
            return;
        _iconData.VisualisedAllRewards = true;
        _progressBar.SetRatio(_iconData.PreviousMission.Progress, _iconData.PreviousMission.Goal);
        SetTimer();
    }

    private void UpdateIconData(QiroPassIconViewData data)
    {
        if (data.Id != _iconData!.Id)
            return;
        _iconData = data;
        SetTimer();
        SetSale();
    }

    private void SetTimer() => _timer.BindTimer(_iconData!.TimeLeft);

    private void SetSale()
    {
        var sale = _iconData!.Sale;
        sale?.ApplyRibbonDiscount(_saleDiscountText);
        _saleBadge.SetShown(sale is { ShowBadge: true });
    }

    private void StoreData(bool visualisedRewards)
    {
        _iconData!.VisualisedAllRewards |= visualisedRewards;
        _iconData.AccumulationPoints = 0;
        Preferences.Current.Set(QiroPassIconController.LastMissionData + _iconData.Id, Json.Write(_iconData.CurrentMission));
    }

    private Task HandleAccumulationProgress() => _iconData!.AccumulationPoints > 0
        ? _accumulation.ShowAccumulation(new(_iconData.AccumulationPoints, Life: 1) { EventId = _iconData.Id })
        : Task.CompletedTask;

    private Task HandleProgressBar(bool withIntro)
    {
        var (current, previous) = (_iconData!.CurrentMission, _iconData.PreviousMission);
        if (!withIntro)
        {
            _progressBar.SetRatio(current.Progress, current.Goal);
            return Task.CompletedTask;
        }

        // A mission whose end the player has not seen is filled first.
        var (from, to) = !_iconData.VisualisedAllRewards ? (previous.Progress, previous.Goal)
            : current.Progress > previous.Progress ? (previous.Progress, current.Progress)
            : (current.Progress, current.Progress);
        return _progressBar.PlayAnimation(from, to, previous.Goal, AnimationDuration);
    }

    private Task HandleRewardIndication(bool withIntro)
    {
        var count = _iconData!.UnclaimedRewards;
        return count < 1 ? _rewardIndication.HideRewardIndication(new())
            : HasNewRewards && withIntro ? _rewardIndication.ShowRewardIndication(new(count))
            : _rewardIndication.ShowIdleRewardIndication(new(count));
    }

    private async Task SetBadgeState(bool withIntro)
    {
        if (!_iconData!.VisualisedAllRewards && HasNewRewards)
            await _badgeRegular.ExecuteCommandsSafe();
        if (withIntro)
            await Show();
    }

    private void Report(QiroPassAnalyticsType type) => SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(_iconData!.Id, type));

    [Template(PassLayout.Folder + "Badge")]
    private static SceneObject Build() => new QiroPassIconView()._tile;
}
