using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>Invites to a streak quest, or tells how long it is until the next try; then looks for competitors.</summary>
public sealed class CrocPreLeaderboardView : TournamentJoinComponent
{
    private readonly CrocGrandPrizeView _grandPrize = new();
    private readonly CrocCompetitorsView _competitors;
    private readonly Pill _cooldown = Pill.Timer();
    private readonly TimerView _cooldownTimer;

    public CrocPreLeaderboardView()
    {
        (_cooldownTimer, _competitors) = (new(_cooldown.Label, TimeFormatterKind.LegacyDurationFormatter), new(Description, _grandPrize));
        _cooldown.Add(_cooldownTimer);
    }

    public override void Initialize(TournamentJoinPopupViewData data)
    {
        base.Initialize(data);
        _grandPrize.ShowPrize(data.GrandPrizeDisplay);
        ShowCooldown(data.ViewData.CooldownTimeLeft.Value > TimeSpan.Zero);
        _cooldownTimer.BindTimer(data.ViewData.CooldownTimeLeft);
        Subscriptions.Of(this)
            .On(SignalBus.Get<TournamentResetEndRoundSignal>(), EventId, () => ShowCooldown(false))
            .On(SignalBus.Get<TournamentForceJoinedSignal>(), EventId, OnUserEnrolled);
    }

    public override void OnPlayButtonDown()
    {
        SignalBus.Get<TournamentPopupSentEnroll>().Invoke(EventId, TournamentLiveOpConst.IntroPopup);
        TournamentAnalyticTriggerType.JoinPlayButtonClicked.Raise(EventId, Data.Source);
        ShowSearch();
    }

    private void ShowSearch()
    {
        (Play.Active, Time.Active) = (false, false);
        _competitors.Initialize(EventId, Data.Rounds[0].LeaderboardSize, () => Close(PlayClicked));
    }

    private void ShowCooldown(bool isWaiting)
    {
        (_cooldown.Active, Time.Active, Play.Active) = (isWaiting, !isWaiting, !isWaiting);
        Description.Text = isWaiting ? Text.Of("CROC_COOLDOWN") : Text.Of("CROC_JOIN", "Win {0} levels in a row!", Data.TargetPoint);
    }

    // The round may also begin elsewhere while this is open.
    private void OnUserEnrolled(LeaderboardStateData state)
    {
        if (!_competitors.Element.Active)
            ShowSearch();
        _competitors.UpdateCompetitors(Data.CurrentPlayerStateData.LeaderboardUserId, state, Data.Rounds[0]);
    }

    [Template(TournamentLayout.Folder + "PathJoin")]
    private static SceneObject Build()
    {
        var view = new CrocPreLeaderboardView();
        var popup = TournamentLayout.Panel(
            view, "Streak quest invitation", view.OnXButtonDown,
            [view.Time, view._grandPrize, view.Description, view._cooldown, .. view.Extras, view._competitors.Element, TutorialObject.On(view.Play, CrocTutorialCanvases.JoinTarget)]);
        popup.GetBelow<Panel>()!.Add(TournamentLayout.Info(() => SignalBus.Get<TournamentInfoButtonClickedSignal>().Invoke(view.EventId)).At(Side.TopLeft, -42, 44));
        return popup;
    }
}
