using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Social.InviteFriends;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Home.Lobby.Settings;

/// <param name="Target">Degrees.</param>
public sealed record AnimationData(Vector3 Target, float Duration, Ease Ease);

public sealed record SignalResponderAnimationData(bool ShouldPlayAnimation, AnimationData StartAnimationData, AnimationData EndAnimationData)
{
    public static readonly SignalResponderAnimationData Default =
        new(true, new(new(0, 0, -90), 0.35f, Ease.OutBack), new(Vector3.Zero, 0.25f, Ease.OutCubic));
}

/// <summary>
/// Turns something while the settings are open, and keeps its canvas in front of them. It does nothing in a game in
/// which friends can't be invited.
/// </summary>
/// <param name="canvas">What is put in front, if anything.</param>
/// <param name="targetOf">What turns in a level of this difficulty.</param>
public sealed class SettingsPopupSignalResponder(
    Canvas? canvas, Func<LevelDifficulty, SceneObject?> targetOf, SignalResponderAnimationData animation) : Component
{
    private readonly Subscriptions _subscriptions = new();
    private ILevelDifficultyService? _levelDifficulty;
    private SceneObject? _animationTarget;
    private Tween? _tween;
    private bool _isListening;

    protected override void OnStart()
    {
        if (ServiceLocator.Get<IInviteFriendsService>()?.IsFeatureFlagActive() != true)
            return;
        _isListening = true;
        _levelDifficulty = ServiceLocator.Get<ILevelDifficultyService>();
        _subscriptions.On(SignalBus.Get<SettingsAnimationStartSignal>(), OnAnimationStart);
        _subscriptions.On(SignalBus.Get<SettingsPopupOpenedSignal>(), OnOpened);
        _subscriptions.On(SignalBus.Get<SettingsPopupClosedSignal>(), OnClosed);
        _subscriptions.On(SignalBus.Get<SettingsPopupSortingOrderChangedSignal>(), OnSortingOrderChanged);
    }

    protected override void OnDestroy()
    {
        if (!_isListening)
            return;
        _subscriptions.Clear();
    }

    private void OnSortingOrderChanged(int order)
    {
        if (canvas != null)
            (canvas.OverrideSorting, canvas.Order) = (true, order);
    }

    private void OnAnimationStart(bool isReversed)
    {
        if (canvas != null && isReversed)
            canvas.OverrideSorting = false;
    }

    private void OnOpened()
    {
        if (!animation.ShouldPlayAnimation)
            return;
        _animationTarget = _levelDifficulty == null ? null : targetOf(_levelDifficulty.GetLevelDifficultyForProgress());
        Turn(animation.StartAnimationData);
    }

    private void OnClosed()
    {
        if (animation.ShouldPlayAnimation)
            Turn(animation.EndAnimationData);
    }

    private void Turn(AnimationData to)
    {
        if (_animationTarget == null)
            return;
        _tween?.Kill();
        _tween = _animationTarget.RotateTo(to.Target, to.Duration).Ease(to.Ease);
    }
}
