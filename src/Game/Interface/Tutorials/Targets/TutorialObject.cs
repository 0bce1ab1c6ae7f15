using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Interface.Tutorials.Targets;

/// <summary>Marks a real control or area, so that a tutorial's canvas finds it by its id.</summary>
/// <param name="tutorialId">Empty for a target that is bound only for a while.</param>
/// <param name="tutorialButton">The button that a tutorial may intercept or switch.</param>
public sealed class TutorialObject(string tutorialId, Button? tutorialButton = null) : Component
{
    public string TutorialId => tutorialId;

    public Button? TutorialButton { get; } = tutorialButton;

    public bool WithButtonLogic { get; init; } = tutorialButton != null;

    /// <summary>For a button that may have done its work before it was clicked: whether what it opens is open.</summary>
    public Func<bool>? HasOpened { get; init; }

    /// <summary>Another point to aim at than the object's own.</summary>
    public Element? ExtraAnchorTransform { get; init; }

    public bool WithExtraAnchor { get; init; }

    /// <summary>What a tutorial may play on the target.</summary>
    public ScenarioBase?[]? ScenarioBase { get; init; }

    public bool WithScenarioLogic { get; init; }

    /// <summary>What a hand aims at; none when the extra anchor is wanted and missing.</summary>
    public SceneObject? Aim => WithExtraAnchor ? ExtraAnchorTransform : Owner;

    /// <summary>What a light shines on.</summary>
    public Rect Place => Aim is Pill pill ? pill.WholeWorldRect : (Aim as Element)?.WorldRect ?? default;

    /// <summary>Screens are kept when they close, and their targets with them.</summary>
    public bool IsInSight => !IsDestroyed && Owner.IsActive && GetAbove<Screen>() is not { IsShown: false };

    /// <summary>Marks a button, in the middle of a template.</summary>
    public static T On<T>(T button, string tutorialId) where T : Button
    {
        button.Add(new TutorialObject(tutorialId, button));
        return button;
    }

    protected override void OnCreate()
    {
        if (tutorialId.Length > 0)
            QiroApplication.RootContainer.Resolve<TutorialInjector>().InjectTutorialObject(this);
    }
}
