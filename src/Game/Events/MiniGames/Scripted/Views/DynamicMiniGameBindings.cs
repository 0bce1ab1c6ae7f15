using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>A part of a view that a script addresses by its name.</summary>
/// <param name="Target">An object, a component, or an asset: a sprite, sound, text style, material or mesh.</param>
public sealed record DynamicMiniGameViewBinding(string Name, object? Target);

/// <summary>A scenario that a script can play.</summary>
public sealed record DynamicMiniGameScenarioBinding(string Name, ScenarioBase? Scenario);

/// <summary>An object whose touches the script hears of.</summary>
public sealed record DynamicMiniGameInputBinding(string Name, SceneObject? Target);

/// <summary>A template that comes with the view, so that its first contents need no loading.</summary>
public sealed record DynamicMiniGamePrefabBinding(string Name, Func<SceneObject>? Prefab);
