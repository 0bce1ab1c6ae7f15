/*
 * Draws one step of a highlighter tutorial from its record. Setting a step places the hole, the
 * hand and the hint at once, and schedules ActivateVisual, which switches the container on after
 * the step's delay. From then on LateUpdate keeps the light on the hole, until DeactivateVisual
 * drops the timer and the hand's loop and hides all. Taps on the light only go out through
 * Clicked; going on to another step is left to the listener.
 */
using Oravine.Game.Interface.Tutorials.Hands;

namespace Oravine.Game.Interface.Tutorials.Highlighter;

/// <summary>What is seen of a highlighter step: the hole with its picture, the hand and the hint.</summary>
public sealed class TutorialHighlighterModule : Component, ILateUpdate
{
    private readonly Spotlight _light = new() { Darkness = Palette.Dim.A };
    private readonly Picture _tutorialImage = new(name: "Tutorial image") { Inset = new(28), KeepShape = true };
    private readonly Picture _cursorImage = new("icons/hand", "Cursor") { Shadow = 12 };
    private readonly TutorialBubble _hint = new(default) { AsksForTap = true };
    private readonly Slot _hole;
    private Tween? _appearing, _handAnimationTweener;

    public TutorialHighlighterModule()
    {
        _hole = new("Hole") { Content = [_tutorialImage] };
        // Built inactive, so nothing is seen before ActivateVisual, whatever the alpha of the
        // overlay around it.
        Container = new Slot("Visuals") { Inset = default, Active = false, Content = [_light, _hole, _hint, _cursorImage] };
        _light.Clicked += () => Clicked?.Invoke();
    }

    /// <summary>A tap anywhere on the overlay.</summary>
    public event Action? Clicked;

    public Element Container { get; }

    public static void UpdateRectTransformWithAnchoredData(Element rectTransform, AnchoredData anchoredData) =>
        (rectTransform.Pivot, rectTransform.Offset, rectTransform.AnchorMax, rectTransform.AnchorMin, rectTransform.Size) =
        (anchoredData.AnchoredPivot, anchoredData.AnchoredPosition, anchoredData.AnchoredMax, anchoredData.AnchoredMin, anchoredData.Size);

    public void SetTutorialStepController(int id) => SetTutorialStepController(Step(id));

    public void SetTutorialStepController(TutorialStepData step)
    {
        // Without this, the timer of a step that was replaced during its delay would still fire
        // and show the new step too early.
        _appearing?.Kill();
        _appearing = Tween.Call(step.Delay, ActivateVisual).Unscaled().LinkTo(this);
        UpdateRectTransformWithAnchoredData(_hole, step.HoleAnchoredData);
        UpdateRectTransformWithAnchoredData(_cursorImage, step.HandAnchoredData);
        UpdateRectTransformWithAnchoredData(_hint, step.TextAnchoredData);
        // The same string goes in twice because a record may hold either a key or the words.
        _hint.Words.SetLocalization(step.HintText, step.HintText);
        // The art outlives a step, so a picture left out here is the last one that any earlier
        // step named.
        _tutorialImage.Art = step.Sprite ?? _tutorialImage.Art;
        _cursorImage.Art = step.CursorSprite ?? _cursorImage.Art;
    }

    public void ActivateVisual()
    {
        // The loop below has no end, so an earlier one must be stopped before the scale is set
        // back and a new one drives it.
        _handAnimationTweener?.Kill();
        _cursorImage.Scale = new(0.97f);
        _handAnimationTweener = _cursorImage.ScaleTo(1.2f, 1).Loops(-1, LoopKind.Yoyo).Unscaled();
        Container.Active = true;
    }

    public void DeactivateVisual()
    {
        _appearing?.Kill();
        _handAnimationTweener?.Kill();
        Container.Active = false;
    }

    /// <summary>For authors: takes what is shown now into the record of a step.</summary>
    public void SaveCurrentTutorialStepSettings(int stepId) =>
        Step(stepId).SaveData(_hole, _cursorImage, _hint, _hint.Words.LocalizedKey, _tutorialImage.Art, _cursorImage.Art);

    public void LateUpdate()
    {
        // The rectangle is read anew each frame, so the light follows when a step or a change of
        // layout moves the hole.
        if (Container.Active)
            _light.Place = _hole.WorldRect;
    }

    private static TutorialStepData Step(int id) =>
        TutorialStepData.GetTutorialStepData(id) ?? throw new InvalidDataException($"There is no highlighter step {id}");
}
