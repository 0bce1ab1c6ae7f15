using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Looks;

/// <param name="ActionAnimationName">The animation to play.</param>
/// <param name="HorizontalReverse">Mirrors the character.</param>
/// <param name="Duration">Seconds after which the next step may begin when nobody waits for the end.</param>
public sealed record CharacterAnimationConfig(bool Looped, string ActionAnimationName, bool HorizontalReverse, float Duration);

/// <param name="ProbabilityWeight">Among the defaults of one action; the higher, the likelier.</param>
public sealed record CharacterDefaultAnimationConfig(int ProbabilityWeight = 1);

/// <summary>All that the character can play.</summary>
public sealed class CharacterAnimatorConfig
{
    /// <summary>For each action the animations that are played by default, by their ids.</summary>
    public Dictionary<CharacterAction, Dictionary<string, CharacterDefaultAnimationConfig>> DefaultAnimationConfigsByActions { get; init; } = [];

    public Dictionary<string, AnimationDirectionConfigDictionary> AnimationConfigs { get; init; } = [];
}

/// <summary>One animation for each direction: whole degrees, counted to the left from straight up.</summary>
public sealed class AnimationDirectionConfigDictionary : OrderedDictionary<int, CharacterAnimationConfig>;

/// <summary>The animation that an item wants of the character, by the three places that can name one.</summary>
public sealed class ReplacedCharacterAnimationConfig
{
    public string? InteractionFromLibraryConfig { get; private set; }

    public string? InteractionFromItemConfig { get; private set; }

    public string? InteractionFromStateHolder { get; private set; }

    public void InitReplacedLibraryAnimation(ExpeditionItemsLibraryConfig library) => InteractionFromLibraryConfig = library.DefaultCharacterInteraction;

    public void InitReplacedConfigAnimation(ExpeditionItemConfig item) => InteractionFromItemConfig = item.CharacterInteraction;

    public void InitReplacedStateAnimation(ExpeditionItemStateHolder stateHolder) => InteractionFromStateHolder = stateHolder.ReplacedCharacterInteraction;
}

/// <summary>Finds the animation for a direction.</summary>
public static class CharacterAnimationConfigHelper
{
    /// <summary>Animations that are drawn for one side only serve the other side mirrored.</summary>
    public static void EnsureFullCircle(AnimationDirectionConfigDictionary configs)
    {
        if (configs.Count == 0)
            return;

        var (min, max) = (configs.Keys.Min(), configs.Keys.Max());
        if (max >= 181 && min <= 179)
            return;

        // The drawn ones at the edges of their side stay.
        foreach (var (angle, config) in configs.ToArray())
        {
            var mirrored = 360 - angle;
            if (mirrored == max)
                mirrored++;
            else if (mirrored == min)
                mirrored--;
            configs[mirrored] = CopyWithInvertReverse(config);
        }
    }

    public static CharacterAnimationConfig GetAnimationConfigByRotation(
        AnimationDirectionConfigDictionary configs, Vector3 currentPosition, Vector3 targetPosition) =>
        configs[GetAngleByTarget(configs, currentPosition, targetPosition)];

    /// <summary>The nearest angle for which there is an animation.</summary>
    public static int GetAngleByTarget(AnimationDirectionConfigDictionary configs, Vector3 currentPosition, Vector3 targetPosition)
    {
        var direction = targetPosition - currentPosition;
        var degrees = MathF.Atan2(-direction.X, direction.Y) * 180 / MathF.PI;
        var angle = (int)MathF.Round(degrees < 0 ? degrees + 360 : degrees);
        return configs.Keys.MinBy(known => Math.Abs(known - angle));
    }

    public static CharacterAnimationConfig CopyWithInvertReverse(CharacterAnimationConfig characterAnimationConfig) =>
        characterAnimationConfig with { HorizontalReverse = !characterAnimationConfig.HorizontalReverse };
}
