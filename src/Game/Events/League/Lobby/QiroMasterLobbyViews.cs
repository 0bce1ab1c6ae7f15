/*
 * Draws the two league elements of the lobby: a button with a join face and a progress face, and a
 * crown that leaps up and hides itself again. The button doesn't choose its face; its owner does
 * so through the Display methods. A click on the join face sends a signal into the enter flow,
 * while a click on the progress face raises RankClicked. The crown's owner starts it with Play and
 * may pass an action for its end.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Localization;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.League.Lobby;

/// <summary>A button for the lobby that leads into the league, and shows the place and the time left to who takes part.</summary>
public sealed class QiroMasterLobbyButtonView : Element
{
    /// <summary>
    /// Must match the mark in the translation letter for letter, or Replace finds nothing and the
    /// rank stays out of the text.
    /// </summary>
    private const string RankPlaceholder = "{[RANK]}";

    private readonly Button _joinQiroMaster;
    private readonly Button _qiroMasterProgress;
    private readonly Label _rankText = new(name: "League rank") { Style = Lettering.Heavy(48) };
    private readonly Pill _timer = Pill.Timer();
    private readonly SecondsToWatchTimerUI _timerUI;
    private readonly Slot _particles = new("Particles") { Inset = default, Content = [Marks.Sparkle(-150, 60, 56), Marks.Sparkle(160, 40, 44), Marks.Sparkle(120, -60, 36)] };

    public QiroMasterLobbyButtonView() : base("League button")
    {
        Size = new(420, 180);
        _joinQiroMaster = new SmallButton(Text.Of("LEAGUE_JOIN"), OnJoinQiroMaster, Tone.Yellow, "icons/league") { Name = "Join league", Size = new(400, 150) };
        _timerUI = new(_timer.Label);
        _timer.Add(_timerUI);
        // The lambda reads RankClicked at the click, so handlers added after construction are
        // reached too.
        _qiroMasterProgress = new("League progress", () => RankClicked?.Invoke())
        {
            Active = false, Content = [new Plate(Moulds.Pill) { Inset = default }, _rankText, _timer.At(Side.Bottom, 14, 22)],
        };
        Content = [_particles, _joinQiroMaster, _qiroMasterProgress];
        // Comes last, since it needs both faces, the particles and the timer to exist.
        DisplayJoin();
    }

    /// <summary>The player wants to see the others.</summary>
    public event Action? RankClicked;

    public void DisplayJoin()
    {
        Show(isJoin: true);
        _timerUI.Deactivate();
    }

    /// <param name="countDown">The seconds until the league ends; 0 when no end is in sight.</param>
    public void DisplayProgress(int rank, int countDown)
    {
        // With 3600 seconds the button is 190 high and has a timer; with 0 it shrinks to 110 and
        // the timer is switched off.
        ShowRank($"{rank}", hasTimer: countDown > 0);
        _timerUI.UpdateRemainingSeconds(countDown);
    }

    public void DisplayUnavailable() => ShowRank("-", hasTimer: false);

    public void OnJoinQiroMaster() => SignalBus.Get<EnterQiroMasterFlowSignal>().Invoke(EnterQiroMastersFlowStep.LobbyButtonClicked);

    private void ShowRank(string rank, bool hasTimer)
    {
        Show(isJoin: false);
        Action showTimer = hasTimer ? _timerUI.Activate : _timerUI.Deactivate;
        showTimer();
        (_qiroMasterProgress.Size, _rankText.Inset) = (new(400, hasTimer ? 190 : 110), new(20, 20, 12, hasTimer ? 96 : 18));
        // The rank goes in before the right-to-left fix, so that the fix works on the finished
        // sentence.
        _rankText.Text = LocalizationUtil.ApplyRTLfix(LocalizationUtil.GetTranslation("QIRO_MASTERS_RANK_BUTTON").Replace(RankPlaceholder, rank));
    }

    private void Show(bool isJoin) => (_joinQiroMaster.Active, _particles.Active, _qiroMasterProgress.Active) = (isJoin, isJoin, !isJoin);
}

/// <summary>A crown that leaps up when crowns are collected.</summary>
public sealed class QiroMasterLobbyCrownAnimationView : Element
{
    private const string Collection = "Anim_CrownColletion";
    /// <summary>
    /// Length of the clip at speed 1. The last key of the scale curve lies at the same 2 seconds,
    /// so a change here needs one there.
    /// </summary>
    private const float Seconds = 2;

    private readonly Picture _container = new("icons/crown", "Crown") { Size = new(300), Active = false };
    private readonly Animator _animator;
    private ILobbyAnimationConfigService _config = null!;

    public QiroMasterLobbyCrownAnimationView() : base("Crown animation")
    {
        Size = new(300);
        // The crown grows from 0 to 1.25 at 0.4 s, settles at 1 by 0.7 s, holds until 1.6 s and is
        // gone at 2 s, while its tilt swings out by 1.2 s.
        _animator = new Animator().Add(new Clip(Collection, Seconds)
            .Track("", Curve.Smooth((0, 0), (0.4f, 1.25f), (0.7f, 1), (1.6f, 1), (2, 0)), (crown, scale) => crown.Scale = new(scale))
            .Turn("", Curve.Smooth((0, -20), (0.5f, 12), (0.9f, -6), (1.2f, 0))));
        _container.Add(_animator);
        Add(_container);
    }

    [Inject]
    public void Inject(ILobbyAnimationConfigService config) => _config = config;

    public void Play(Action? onComplete = null)
    {
        var speed = _config.GetQiroMasterLobbyCrownAnimationConfig().speed;
        (_container.Active, _animator.Enabled, _animator.Speed) = (true, true, speed);
        _animator.Play(Collection);
        // The delay follows the configured speed: at speed 2 the clip of 2 seconds is over after
        // 1. Being unscaled, the call doesn't depend on the game's time scale.
        Tween.Call(Seconds / speed, () =>
        {
            // Hidden before the callback runs, so that a callback which plays the crown again
            // isn't undone.
            Deactivate();
            onComplete?.Invoke();
        }).Unscaled().Of(this);
    }

    public void Deactivate() => (_container.Active, _animator.Enabled) = (false, false);
}
