/*
 * Runs a highlighter tutorial from its first step to its stored completion. InitializeWithId finds
 * the data and announces the start, and InitializeWithTutorialData shows step 0. Taps and outside
 * calls then pass through CaptureTutorialNextStepActivator to ActivateNextStep, until no step is
 * left and CompleteTutorial closes the tutorial. All fades share one sequence, whose callbacks do
 * the work of a transition, so whoever cuts a fade cuts that work too.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Tutorials.Highlighter;

/// <summary>Leads through the steps of a highlighter tutorial, and fades the overlay between them.</summary>
public sealed class TutorialModule(TutorialHighlighterModule highlighterModule) : Component
{
    public const string Template = "Tutorials/Highlighter";

    private const float AlphaBetweenSteps = 0.4f;

    private TutorialData? _currentTutorialData;
    /// <summary>
    /// A position in TutorialStepDatas, not the id of a step. It is raised before it is read: three
    /// steps use 0, 1 and 2, and 3 finds none, which ends the tutorial.
    /// </summary>
    private int _currentTutorialStepId;
    private int _currentTutorialId;
    private Sequence? _fadeTweener;

    public float FadeTime { get; init; } = 0.5f;

    public bool IsTutorialOn { get; private set; }

    private Element CanvasGroup => (Element)Owner;

    public void InitializeWithId(int id)
    {
        // Checked first: the boosters' buttons hide for a tutorial, and only its end brings them back.
        if (TutorialData.GetTutorialDataWithId(id) is not { TutorialStepDatas.Count: > 0 } tutorial)
            throw new InvalidDataException($"There is no highlighter tutorial {id} with steps");
        EventManager.InvokeTutorialActivated();
        _currentTutorialId = id;
        InitializeWithTutorialData(tutorial);
    }

    /// <summary>
    /// Needs at least one step, or the index below throws; InitializeWithId checks this beforehand.
    /// </summary>
    public void InitializeWithTutorialData(TutorialData tutorialData)
    {
        var first = tutorialData.TutorialStepDatas[0];
        (_currentTutorialData, _currentTutorialStepId, IsTutorialOn) = (tutorialData, 0, true);
        CanvasGroup.Alpha = 0;
        // The highlighter waits for the same delay before it shows its parts, so the fade starts
        // as they appear. With a delay of 1 and the default fade, the step is fully seen after 1.5
        // seconds.
        BeginFade(blocksInput: true).Interval(first.Delay).Append(CanvasGroup.FadeTo(1, FadeTime));
        highlighterModule.SetTutorialStepController(first);
    }

    public void ActivateNextStep()
    {
        // A change of step is a part of its fade, so a quick tap drops both.
        if (_currentTutorialData?.TutorialStepDatas.ElementAtOrDefault(++_currentTutorialStepId) is { } next)
        {
            BeginFade(blocksInput: true)
                .Append(CanvasGroup.FadeTo(AlphaBetweenSteps, FadeTime))
                .Callback(() => highlighterModule.SetTutorialStepController(next))
                .Append(CanvasGroup.FadeTo(1, FadeTime));
            return;
        }

        // Cleared before the fade, so that a tap during it cannot begin the ending again.
        IsTutorialOn = false;
        BeginFade(blocksInput: false).Append(CanvasGroup.FadeTo(0, FadeTime)).Callback(CompleteTutorial);
    }

    public void CaptureTutorialNextStepActivator()
    {
        if (IsTutorialOn)
            ActivateNextStep();
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var (highlighter, canvas) = (new TutorialHighlighterModule(), new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial });
        var module = new TutorialModule(highlighter);
        highlighter.Clicked += module.CaptureTutorialNextStepActivator;
        // Starts unseen and lets taps through, until the first BeginFade decides otherwise.
        return new Slot("Highlighter") { Inset = default, Alpha = 0, CatchesTaps = false, Content = [canvas, highlighter.Container, highlighter, module] };
    }

    private Sequence BeginFade(bool blocksInput)
    {
        _fadeTweener?.Kill();
        CanvasGroup.CatchesTaps = blocksInput;
        return _fadeTweener = new Sequence().Unscaled().LinkTo(this);
    }

    private void CompleteTutorial()
    {
        highlighterModule.DeactivateVisual();
        // Stored before the event, so a listener that asks whether the tutorial is completed
        // already gets true.
        TutorialData.SetIsTutorialCompleted(_currentTutorialId, true);
        EventManager.InvokeTutorialDisabled();
    }
}
