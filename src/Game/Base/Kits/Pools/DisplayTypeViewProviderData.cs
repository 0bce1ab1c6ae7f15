namespace Oravine.Game.Base.Kits.Pools;

/// <summary>The template for the things of one display type, and where they stand unless they are told otherwise.</summary>
public record DisplayTypeViewProviderData<T>(int DisplayType, Func<T>? ViewPrefab, SceneObject Parent);
