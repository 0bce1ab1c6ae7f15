using Oravine.Game.Events.MiniGames.Scripted.Views;

namespace Oravine.Game.Events.MiniGames.Scripted;

/// <summary>Shows a scripted mini-game's tutorial over its views. The game decides when; nothing is queued or saved.</summary>
public interface IDynamicMiniGameTutorialPresenter
{
    /// <summary>Throws when canvas, targets or binding are unfit, and leaves nothing behind then.</summary>
    /// <param name="prefab">A canvas that is built, and not yet in the world.</param>
    /// <param name="textBinding">The binding that names the text; empty for the label "tutorialText".</param>
    /// <param name="text">Empty leaves the canvas's own words.</param>
    /// <param name="finished">Called when the canvas ends by itself.</param>
    IDisposable Show(SceneObject? prefab, DynamicMiniGameTutorialTarget[]? targets, string? textBinding, string? textKey, string? text, Action? finished);
}

/// <summary>A tutorial that is being shown.</summary>
public interface IDynamicMiniGameTutorialSession
{
    SceneObject? Root { get; }
}

/// <summary>An object of a view that a canvas knows by this id while it is shown.</summary>
public sealed record DynamicMiniGameTutorialTarget(SceneObject? Target, string? Id, DynamicMiniGameBehaviour? View = null);
