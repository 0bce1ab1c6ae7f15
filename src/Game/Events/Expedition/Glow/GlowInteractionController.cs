namespace Oravine.Game.Events.Expedition.Glow;

/// <summary>Why an item glows.</summary>
public enum GlowType
{
    None = 0,

    /// <summary>A task asks for it.</summary>
    Achievements = 1,

    /// <summary>It holds a key.</summary>
    Key = 2,

    /// <summary>It holds what an obstacle asks for.</summary>
    ActivityObstacle = 3,
}

/// <summary>The glows of an item.</summary>
public sealed class GlowEffectTypeDictionary : Dictionary<GlowType, SceneObject>;

/// <summary>Lets an item glow.</summary>
public sealed class GlowInteractionController(GlowEffectTypeDictionary glowObjects) : Component
{
    private GlowType _glowType;

    public void ApplyGlowEffect(GlowType glowType)
    {
        if (!glowObjects.TryGetValue(glowType, out var glow))
            return;
        _glowType = glowType;
        glow.Active = true;
    }

    public void RemoveGlowMaterial()
    {
        if (glowObjects.TryGetValue(_glowType, out var glow))
            glow.Active = false;
    }
}
