using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Tutorials.Hands;

namespace Oravine.Game.Interface.Tutorials.Canvases;

/// <summary>One step of a lobby tutorial. If its target has a button, only that button leads on; else any tap does.</summary>
/// <param name="Text">A step without words leaves the screen lit, for a page that speaks for itself.</param>
/// <param name="Target">The id of a <see cref="Targets.TutorialObject"/>; without one the words stand alone.</param>
public sealed record CanvasStep(Text Text, string? Target = null)
{
    /// <summary>The id under which its start and its completion are reported; none is without one.</summary>
    public string Id { get; init; } = "";

    public string Description { get; init; } = "";

    public string Source { get; init; } = "";

    /// <summary>The target is only shown, even if it has a button.</summary>
    public bool IsOnlyShown { get; init; }

    /// <summary>The id of something else that the words speak of, and must not cover.</summary>
    public string? AlsoInSight { get; init; }

    /// <summary>The words stand below the target even where there is more room above it, as they would hide what belongs to it.</summary>
    public bool StandsBelow { get; init; }

    /// <summary>
    /// Listens for what the player is to do to the target, which takes taps and drags meanwhile, and is told when to go
    /// on. A tap beside the target goes on too, for those who can't do it.
    /// </summary>
    public Action<Subscriptions, Action>? Exercise { get; init; }

    /// <summary>The tutorial counts as seen once this step is done. The last step always saves.</summary>
    public bool Saves { get; init; }
}

/// <summary>Lays out the canvas of a lobby tutorial, for a feature's template.</summary>
public static class TutorialCanvas
{
    /// <summary>Lifted controls stand between the background, at 0, and the words and the hand.</summary>
    public const int LiftedOrder = 1;

    public static SceneObject Build(string name, params CanvasStep[] steps)
    {
        var (light, hand) = (new Spotlight { Darkness = Palette.Dim.A, Place = null }, new TutorialHand());
        var (background, top) = (new Canvas(), new Canvas());
        var content = new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial, Order = LiftedOrder + 1 };
        var stepsParent = Layer("Steps", content);
        var view = new TutorialView { BackgroundCanvas = background, TutorialCanvas = content, InterceptorParent = stepsParent, StepsParent = stepsParent };
        var canvas = new LobbyTutorialCanvas(background, content, top, view) { FirstTarget = steps.FirstOrDefault()?.Target };
        var parts = new List<TutorialStep>();
        foreach (var (index, step) in steps.Index())
        {
            var stepView = new CanvasStepView(step with { Saves = step.Saves || index == steps.Length - 1 }, light, hand);
            var scenario = new Scenario { _ => stepView.Play().Forget("Tutorial") };
            parts.Add(new(scenario));
            stepsParent.Add(Layer($"Step {index + 1}", stepView.Parts, stepView, scenario, parts[^1]));
        }

        // The controller is on the root: on an error it destroys its own object, which must take the whole canvas along.
        return Layer(name, new TutorialController(view, parts), view, canvas, Layer("Background", background, light), stepsParent, Layer("Top", top, hand));
    }

    private static Slot Layer(string name, params ReadOnlySpan<SceneItem> content) => new(name) { Inset = default, Content = content };
}
