using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Hands;
using Oravine.Game.Interface.Tutorials.Steps;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Interface.Tutorials.Canvases;

/// <summary>Plays one step of a lobby tutorial: lifts its target, keeps light, hand and words on it, and waits for the player.</summary>
internal sealed class CanvasStepView : Component, ILateUpdate
{
    private const float LightMargin = 14;
    private const float SecondsToDarken = 0.2f;

    // How long a target may take to come, or be out of the player's reach, before the tutorial gives up.
    private const float PatienceSeconds = 3;

    // The same for one that has left the display: a tab was tapped as the lesson began, and all is dark meanwhile.
    private const float SecondsAway = 0.5f;

    private readonly CanvasStep _step;
    private readonly Spotlight _light;
    private readonly TutorialHand _hand;
    private readonly TutorialBubble _bubble;
    private readonly SendAnalyticsTutorialStepComponent _report;
    private readonly List<Element> _hits = [];
    private TutorialInjector _injector = null!;
    private TutorialObject? _target;
    private TutorialButtonClickInterceptorComponent? _interceptor;
    private double _reachedAt;

    public CanvasStepView(CanvasStep step, Spotlight light, TutorialHand hand)
    {
        (_step, _light, _hand, _bubble) = (step, light, hand, new(step.Text));
        _report = new() { TutorialId = step.Id, StepDescription = step.Description, Source = step.Source };
        Parts = new Slot("Parts") { Inset = default, Active = false, Content = [_bubble, _report] };
    }

    /// <summary>Off until the step begins, so its target may be something that an earlier step opens.</summary>
    public Element Parts { get; }

    private static double Now => Stage.Clock.UnscaledTime;

    private bool HasWords => _step.Text != default(Text);

    private Button? ButtonToPress => !_step.IsOnlyShown && _target is { WithButtonLogic: true } ? _target.TutorialButton : null;

    [Inject]
    public void Construct(TutorialInjector injector) => _injector = injector;

    public async Task Play()
    {
        (_light.IsOpen, _light.Place) = (_step.Exercise != null, null);
        if (_step.Target is { } id)
        {
            await WhenUncovered(id);
            if (!await TryLift(id))
                return;
        }

        _interceptor = ButtonToPress == null ? null : PointAtButton();
        // An exercise is what the words ask for already, but nobody has to press a button that is only shown.
        var isButtonFree = _step.Exercise != null && _target is { WithButtonLogic: true };
        (Parts.Active, _bubble.AsksForTap, _reachedAt) = (true, _interceptor == null && (_step.Exercise == null || isButtonFree), Now);

        // Who taps on in the place of that button may still mean the words before.
        if (isButtonFree)
            _target!.Owner.GetOrAdd<SeenFirst>().Restart();
        _bubble.Active = HasWords;
        _light.ShowNext();
        Tweens.Kill(_light);
        Tween.To(_light.Darkness, HasWords ? Palette.Dim.A : 0, SecondsToDarken, darkness => _light.Darkness = darkness).Unscaled().Of(_light);
        Follow();
        _bubble.PopIn();
        _report.SendStepStartedSignal();
        await (_interceptor?.AwaitClick() ?? WhenRead());
        if (IsDestroyed || Parts.IsDestroyed)
            return;

        // All this is the answer to one click, so nothing else opens before what the player has tapped.
        if (ButtonToPress is { } button)
            button.Answer(Complete);
        else
            Complete();
        End();
        if (!IsDestroyed)
            GetAbove<TutorialController>()!.NextStep();
    }

    /// <summary>Pop-ups come in, pages slide and the window changes its size.</summary>
    public void LateUpdate()
    {
        if (!Parts.Active || Parts.IsDestroyed)
            return;

        // A tab leads to its page as soon as a finger touches it, and the finger may slide off or have been faster than the lesson.
        if (_interceptor != null && _target?.HasOpened?.Invoke() == true)
        {
            _interceptor.CountAsClicked();
            return;
        }

        if (CanBeReached())
            _reachedAt = Now;
        if (_target is { IsInSight: false } || Now - _reachedAt > (_target != null && !IsOnDisplay(_target) ? SecondsAway : PatienceSeconds))
            GiveUp();
        else
            Follow();
    }

    // Reported and saved first: whoever leads a chain must be listening before the button has its effect, and what it
    // opens may show what the tutorial has unlocked.
    private void Complete()
    {
        _report.SendStepCompleteSignal();
        if (_step.Saves)
            GetAbove<LobbyTutorialCanvas>()?.SaveTutorial();
        _interceptor?.ExecuteTutorialButtonEvent();
    }

    /// <summary>A pop-up in front of the target is the player's first concern, and would stay open behind the lesson.</summary>
    private async Task WhenUncovered(string id)
    {
        _light.Active = false;
        if (IsCovered(id))
            await Wait.Until(() => IsDestroyed || !IsCovered(id));

        // The lobby's pages slide, and the player may have gone to another one.
        var lastMoment = Now + PatienceSeconds;
        if (IsButtonAway(id))
            await Wait.Until(() => IsDestroyed || Now > lastMoment || !IsButtonAway(id));
        if (!IsDestroyed)
            _light.Active = true;
    }

    private bool IsCovered(string id)
    {
        if (_injector.GetTutorialObjectById(id) is not { IsInSight: true } target)
            return false;
        Pointer.RaycastAll(target.Place.Center + Display.Size / 2, _hits);
        SceneObject? popUp = _hits.FirstOrDefault();
        while (popUp != null && popUp.Get<PopUp>() == null && popUp.Get<PopupViewBase>() == null)
            popUp = popUp.Parent;
        return popUp != null && !target.Owner.IsBelow(popUp);
    }

    private static bool IsOnDisplay(TutorialObject target) =>
        new Rect(-Display.Size.X / 2, -Display.Size.Y / 2, Display.Size.X, Display.Size.Y).Contains(target.Place.Center);

    /// <summary>The button that the player is to press lies outside of the display.</summary>
    private bool IsButtonAway(string id) =>
        !_step.IsOnlyShown && _injector.GetTutorialObjectById(id) is { IsInSight: true, WithButtonLogic: true } target && !IsOnDisplay(target);

    private async Task<bool> TryLift(string id)
    {
        var lastMoment = Now + PatienceSeconds;
        if (_injector.GetTutorialObjectById(id) == null)
            await Wait.Until(() => IsDestroyed || Now > lastMoment || _injector.GetTutorialObjectById(id) != null);
        if (IsDestroyed)
            return false;
        _target = _injector.GetTutorialObjectById(id);
        if (_target is { IsInSight: false } || _target == null && _injector.IsGone(id) || IsButtonAway(id))
        {
            GiveUp();
            return false;
        }

        // Without a target it reports the fault, which ends the tutorial.
        var highlight = new TutorialHighlightObjectComponent
        {
            TutorialObjectId = id, Interactable = ButtonToPress != null || _step.Exercise != null, OverrideSortingOrder = true, SortingOrder = TutorialCanvas.LiftedOrder,
        };
        Parts.Active = true;
        Parts.Add(highlight);
        if (_target != null)
            highlight.Highlight();
        return _target != null;
    }

    private TutorialButtonClickInterceptorComponent PointAtButton()
    {
        var interceptor = new TutorialButtonClickInterceptorComponent { TutorialObjectId = _step.Target! };
        var positioner = new TutorialPositionerComponent { TutorialObjectId = _step.Target!, TransformToMove = _hand, ShouldFlipped = true };
        (_hand.Active, _hand.Scale) = (true, Vector3.One);
        Parts.Content = [interceptor, positioner];
        positioner.MoveToPositionAwaiter().Forget();
        return interceptor;
    }

    private async Task WhenRead()
    {
        // Whoever tells of the exercise may be in the middle of it.
        var read = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _light.Clicked += OnTapped;
        using var exercise = Subscriptions.Of(this);
        _step.Exercise?.Invoke(exercise, () => read.TrySetResult());
        await read.Task;
        _light.Clicked -= OnTapped;

        void OnTapped() => read.TrySetResult();
    }

    private bool CanBeReached()
    {
        if (ButtonToPress is not { } button)
            return true;
        if (!IsOnDisplay(_target!))
            return false;
        Pointer.RaycastAll(_target!.Place.Center + Display.Size / 2, _hits);
        return _hits is [var top, ..] && (top == button || top.IsBelow(button));
    }

    private void Follow()
    {
        _light.Place = HasWords ? _target?.Place.Grow(LightMargin) : null;
        var place = _light.Place;
        if (place is { } lit && _step.AlsoInSight is { } id && _injector.GetTutorialObjectById(id) is { IsInSight: true, Place: var other })
            place = Rect.Between(MathF.Min(lit.Left, other.Left), MathF.Min(lit.Bottom, other.Bottom), MathF.Max(lit.Right, other.Right), MathF.Max(lit.Top, other.Top));
        _bubble.StandBy(place, ButtonToPress != null, _step.StandsBelow);
    }

    // Nothing is saved, so the tutorial comes again.
    private void GiveUp()
    {
        End();
        GetAbove<TutorialView>()!.Close();
    }

    private void End()
    {
        Parts.Get<TutorialHighlightObjectComponent>()?.RevertHighlight();
        Parts.Destroy();
        _hand.Active = false;
    }
}
