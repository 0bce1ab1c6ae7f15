using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The bar on the pass's button. What a level has added waits until the lobby shows how it arrives.</summary>
public sealed class QiroPassLobbyButtonProgressController : Component
{
    private readonly CommonProgressBar _progressBar;
    private readonly LobbyJumpToButtonElement _cup;
    private readonly QiroPassLobbyButtonProgressAnimationController _animation;
    private QiroPassStepProgressInfo _lastShown;
    private QiroPassStepProgressInfo _current;

    public QiroPassLobbyButtonProgressController(Element button)
    {
        var bar = new ProgressBar { Size = new(130, 26), Tone = Tone.Green };
        _progressBar = new() { Bar = bar };
        var icon = new Picture("icons/cup") { Size = new(110) };
        _cup = new(icon);
        _animation = new(button);
        button.Content =
        [
            bar.At(Side.Bottom, 0, 40), _progressBar, _animation,
            new Slot("Jumping cup") { Active = false, Content = [icon, _cup] },
        ];
    }

    [Inject]
    public void Inject(QiroPassController pass)
    {
        var publisher = pass.QiroPassStepProgressInfoHandler.QiroPassStepProgressInfoPublisher;
        _current = publisher.GetLastInfo();
        ResetProgressToCurrent();
        Subscriptions.Of(this)
            .On<QiroPassStepProgressInfo>(add => publisher.OnInfoChanged += add, remove => publisher.OnInfoChanged -= remove, OnInfoChanged)
            .On(add => EventManager.QiroPassMainPopUpOpened += add, remove => EventManager.QiroPassMainPopUpOpened -= remove, ResetProgressToCurrent);
    }

    public bool CanShowAccumulationAnimation() =>
        (_current.stepIndex, _current.collectedCups) != (_lastShown.stepIndex, _lastShown.collectedCups);

    public void ResetProgressToCurrent()
    {
        _lastShown = _current;
        _progressBar.SetRatio(_current.collectedCups, _current.neededCups);
    }

    /// <returns>False when there is something to show; nothing is called then.</returns>
    public bool IfAnythingIsChangedCallNextActionDirectly(Action? nextAction)
    {
        if (CanShowAccumulationAnimation())
            return false;
        _lastShown = _current;
        nextAction?.Invoke();
        return true;
    }

    /// <summary>A cup jumps into the button and the bar fills; a step that was finished only fills up.</summary>
    public async Task ShowLobbyAnimation(Action? nextAction)
    {
        if (IfAnythingIsChangedCallNextActionDirectly(nextAction))
            return;
        var seconds = LobbyAnimationConfigData.QiroPass.progressLoadDuration;
        await SpawnCups();
        var (from, to) = (_lastShown, _current);
        if (from.stepIndex == to.stepIndex)
            await _progressBar.PlayAnimation(from.collectedCups, to.collectedCups, to.neededCups, seconds);
        else
            await _progressBar.PlayAnimation(from.collectedCups, from.neededCups, from.neededCups, seconds);
        _lastShown = _current;
        nextAction?.Invoke();
    }

    public async Task SpawnCups()
    {
        await _cup.PlayAnimation();
        await _animation.Animate();
    }

    private void OnInfoChanged(QiroPassStepProgressInfo info) => _current = info;
}

/// <summary>The button's answer to a cup that has arrived.</summary>
public sealed class QiroPassLobbyButtonProgressAnimationController(Element button) : Component
{
    private static readonly Curve ScaleAnimationCurve = Curve.Smooth((0, 1), (0.35f, 1.18f), (0.7f, 0.95f), (1, 1));

    private Tween? _tween;

    public async Task Animate()
    {
        var seconds = LobbyAnimationConfigData.QiroPass.buttonScaleDuration;
        _tween?.Kill();
        _tween = Tween.To(0f, 1f, seconds, t => button.Scale = new(ScaleAnimationCurve.Evaluate(t))).Ease(Ease.Linear).LinkTo(this);
        await Wait.Seconds(seconds, DestroyToken);
    }

    public void Deactivate()
    {
        _tween?.Kill();
        button.Scale = Vector3.One;
    }
}

/// <summary>Lets the cups of the last level arrive before the pass opens by itself.</summary>
internal sealed class QiroPassCupsGameAction(int priority) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget();
    }

    private async Task Show()
    {
        try
        {
            if (Stage.Find<QiroPassLobbyButtonProgressController>() is { } progress && progress.Owner.IsActive)
                await progress.ShowLobbyAnimation(nextAction: null);
        }
        finally
        {
            if (!IsOver)
                Complete();
        }
    }
}
