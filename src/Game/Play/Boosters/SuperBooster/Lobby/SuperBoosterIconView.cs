/*
 * Shows the lobby badge with the count of wins, its progress bar and a rising "+n" for new ones.
 * The view remembers the streak it showed last, and the difference from the service's streak
 * decides whether there is something to animate. Initialize sets the count at once or leaves it
 * old, so that a later UpdateSuperBoosterViewsSignal or lobby action can play the change. A click
 * queues the feature page in the lobby's action sequence.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Play.Boosters.SuperBooster.Lobby;

public sealed class SuperBoosterIconData : IIconData
{
    public string Id { get; set; } = SuperBoosterConsts.SuperBoosterBadge;

    public int Priority { get; set; } = -1;

    public SuperBoosterAccumulationData AccumulationData { get; init; }

    /// <summary>"AppLoad", "Cheat" or "LobbyReturn"; any other leaves the count as it was shown last.</summary>
    public string RequestFrom { get; init; } = "";
}

/// <summary>The lobby's badge, which counts new wins when the player comes back.</summary>
public sealed class SuperBoosterIconView : IconView
{
    public const string Template = "SuperBooster/Badge";

    private const int FeaturePopupPriority = 10;
    private const float AnimationDuration = 0.2f;
    private const float ProgressBarAnimDelayAsSecond = 0.1f;

    private readonly Scenario _accumulationScenario;
    /// <summary>
    /// Set by Build along with the caption label, not by the constructor, so the view can't show a
    /// count until the template has been built.
    /// </summary>
    private ProgressBar _progressBar = null!;
    private readonly Label _accumulationCountText = new(name: "New wins") { Size = new(150, 70), Style = Lettering.Edged(60), Alpha = 0 };
    private readonly Subscriptions _subscriptions = new();
    private Label _accumulationCountTextAtBadge = null!;
    private SuperboosterService _superBoosterService = null!;
    private IActionSequencerService _actionSequencerService = null!;
    /// <summary>
    /// True from the click until the queued action completes or is cancelled.
    /// </summary>
    private bool _isPopupRequested;
    /// <summary>
    /// The streak that the badge has shown or has begun to show. It starts at 0, so before the
    /// first update the whole streak counts as new.
    /// </summary>
    private int _streakCache;

    public SuperBoosterIconView() => _accumulationScenario = new() { _ => _accumulationCountText.PopIn(0.15f), { _ => Rise(), false } };

    [Inject]
    public void Inject(SuperboosterService superBoosterService, IActionSequencerService actionSequencerService) =>
        (_superBoosterService, _actionSequencerService) = (superBoosterService, actionSequencerService);

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        var (wins, origin) = (((SuperBoosterIconData)data).AccumulationData, ((SuperBoosterIconData)data).RequestFrom);
        // A return with an unchanged streak is drawn at once, which also picks up a new maximum. A
        // return with new wins is left alone, so that they remain to be animated. The "and" binds
        // tighter than the "or", so the streak is compared only for "LobbyReturn".
        if (origin is "AppLoad" or "Cheat" || origin == "LobbyReturn" && wins.Streak == _streakCache)
            UpdateViewInstant(wins.Streak, wins.MaxStreak);
    }

    /// <summary>There are wins that it has not shown yet.</summary>
    public bool CanShow() => CalculateEarnedAccumulation(_superBoosterService.GetAccumulationData().Streak) > 0;

    /// <summary>
    /// Negative when the streak has been lost: a shown 3 and a current 0 give -3. CanShow then says
    /// no, but UpdateViewWithAnimationAsync still plays the change.
    /// </summary>
    public int CalculateEarnedAccumulation(int currentStreak) => currentStreak - _streakCache;

    public void UpdateViewInstant(int currentStreak, int maxStreak)
    {
        _streakCache = currentStreak;
        ShowCount(currentStreak, maxStreak);
        _progressBar.Value = (float)currentStreak / Math.Max(1, maxStreak);
    }

    /// <summary>
    /// Reads the streak afresh from the service, so the caller needs to pass nothing and may call
    /// it when nothing has changed.
    /// </summary>
    public async Task UpdateViewWithAnimationAsync()
    {
        var wins = _superBoosterService.GetAccumulationData();
        var earned = CalculateEarnedAccumulation(wins.Streak);
        if (earned == 0)
        {
            UpdateViewInstant(wins.Streak, wins.MaxStreak);
            return;
        }

        // Stored before the wait, so that a second call during the animation doesn't count the
        // same wins again.
        _streakCache = wins.Streak;
        await PlayAccumulationAnimationAsync(wins.Streak, earned, wins.MaxStreak);
    }

    public override void OnClickOnline()
    {
        base.OnClickOnline();
        ShowFeaturePopup();
        SignalBus.Get<SuperBoosterBadgeClickedSignal>().Invoke(SuperBoosterConsts.SuperChameleon);
    }

    /// <summary>It works without a connection.</summary>
    public override void OnClickOffline() => OnClickOnline();

    /// <summary>One at a time.</summary>
    public void ShowFeaturePopup()
    {
        if (_isPopupRequested)
            return;
        _isPopupRequested = true;
        var action = new SuperBoosterShowFeaturePopupAction(FeaturePopupPriority, RequestFrom.UserClick);
        // Both endings must clear the flag, or the badge would ignore every later click. The
        // handlers are attached before the action is queued so that no ending is missed.
        action.Completed += _ => _isPopupRequested = false;
        action.Cancelled += _ => _isPopupRequested = false;
        _actionSequencerService.AddAction(SequenceKind.Lobby, action);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The signal and SuperBoosterBadgeAccumulationAction lead to the same method; whichever
        // comes first takes the new wins.
        _subscriptions.On<UpdateSuperBoosterViewsSignal>(() => UpdateViewWithAnimationAsync().Forget());
    }

    protected override void OnDestroy()
    {
        // Ends the subscription, so that the signal no longer reaches a destroyed badge.
        _subscriptions.Dispose();
        base.OnDestroy();
    }

    private async Task PlayAccumulationAnimationAsync(int currentStreak, int earnedAccumulation, int maxStreak)
    {
        // Only a gain shows the rising label. A lost streak goes straight to the bar.
        if (earnedAccumulation >= 1)
        {
            _accumulationCountText.Text = $"+{earnedAccumulation}";
            await _accumulationScenario.ExecuteCommandsSafe();
            // The token ends the pause if the badge is destroyed meanwhile.
            await Wait.Seconds(ProgressBarAnimDelayAsSecond, DestroyToken);
        }

        ShowCount(currentStreak, maxStreak);
        // Puts the bar back to the former streak before it runs. With a maximum of 5, going from 2
        // to 4 starts at 0.4 and ends at 0.8; falling from 3 to 0 starts at 0.6 and runs down to
        // 0.
        _progressBar.Value = (float)(currentStreak - earnedAccumulation) / Math.Max(1, maxStreak);
        await _progressBar.ProgressTo((float)currentStreak / Math.Max(1, maxStreak), AnimationDuration).Finished();
    }

    private void ShowCount(int currentStreak, int maxStreak) => _accumulationCountTextAtBadge.Text = $"{currentStreak}/{maxStreak}";

    private Sequence Rise()
    {
        // The last run left the label 110 up, so it has to start from its place again.
        _accumulationCountText.Offset = default;
        // The fade starts at 0.3 and takes 0.2 seconds, so it ends together with the slide at 0.5.
        return new Sequence()
            .Insert(0, _accumulationCountText.SlideTo(new(0, 110), 0.5f).Ease(Ease.OutCubic))
            .Insert(0.3f, _accumulationCountText.FadeTo(0, 0.2f))
            .Of(_accumulationCountText);
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var view = new SuperBoosterIconView();
        var tile = IconTile.Make("icons/super-booster", view, hasMark: false);
        tile.Name = "Super booster badge";
        view._progressBar = tile.AddBar(Tone.Orange);
        (tile.Caption, view._accumulationCountTextAtBadge) = ("0/0", tile.CaptionLabel);
        tile.Content = [view._accumulationCountText, view._accumulationScenario];
        return tile;
    }
}
