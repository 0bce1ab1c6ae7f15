namespace Oravine.Game.Interface.Widgets;

/// <summary>A number of a material, and between what it may lie.</summary>
public readonly record struct FloatRange(string PropertyName, float Min, float Max);

/// <summary>Draws numbers of a body's look by lot each time it is switched on, so that no two copies of an effect are alike.</summary>
public sealed class RandomizeShaderFloats(MeshRenderer targetRenderer, params IReadOnlyList<FloatRange> properties) : Component
{
    protected override void OnEnable()
    {
        foreach (var (name, min, max) in properties)
        {
            if (name == "" || min > max)
                Log.Warning("Invalid shader float name or min/max range.");
            else if (targetRenderer.Material?.Properties.Value(name) == null)
                Log.Warning($"Material '{targetRenderer.Material?.Name}' has no float property '{name}'.");
            else
                targetRenderer.Properties.Set(name, Dice.Float(min, max));
        }
    }
}
