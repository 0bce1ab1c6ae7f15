using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Looks;

namespace Oravine.Game.Events.Expedition.World.Characters;

/// <summary>Finds the clip for what the character does and where it looks, and plays it.</summary>
public sealed class ExpeditionCharacterAnimator
{
    /// <summary>The animation id that means none at all.</summary>
    public const string WITHOUT_ANIMATION = "without";

    private readonly Dictionary<CharacterAction, DefaultAnimationConfig> _defaultCharacterAnimations = [];
    private ExpeditionCharacterHolder? _expeditionCharacterHolder;
    private CharacterAnimationConfig? _lastRunAnimationConfig;

    public void Init(ExpeditionCharacterHolder expeditionCharacterHolder)
    {
        _expeditionCharacterHolder = expeditionCharacterHolder;
        _lastRunAnimationConfig = null;
        if (expeditionCharacterHolder.AnimatorConfig is not { } config)
            return;

        foreach (var directions in config.AnimationConfigs.Values)
            CharacterAnimationConfigHelper.EnsureFullCircle(directions);
        _defaultCharacterAnimations.Clear();
        foreach (var (action, animations) in config.DefaultAnimationConfigsByActions)
            _defaultCharacterAnimations[action] = new(animations);
    }

    /// <summary>Ends when the clip has done its part: at once for one that repeats.</summary>
    public Task RunAnimationByAction(CharacterAction characterAction, Vector3 targetPosition, string? animationID) =>
        GetAnimationByAction(characterAction, targetPosition, animationID) is { } config ? RunAnimation(config) : Task.CompletedTask;

    /// <summary>Leaves a clip alone that plays already. Returns the clip that plays now.</summary>
    public string? RunAnimationByActionOrSkip(CharacterAction characterAction, Vector3 targetPosition, string? animationID, string? animationNameToSkip)
    {
        var config = GetAnimationByAction(characterAction, targetPosition, animationID);
        if (string.IsNullOrEmpty(config?.ActionAnimationName) || config.ActionAnimationName == animationNameToSkip)
            return animationNameToSkip;
        RunAnimation(config).Forget("Expedition");
        return config.ActionAnimationName;
    }

    /// <summary>The character keeps its pose until something else plays.</summary>
    public void StopLastActionAnimation()
    {
        if (_lastRunAnimationConfig != null)
            _expeditionCharacterHolder?.Skeleton?.Current?.TimeScale = 0;
        _lastRunAnimationConfig = null;
    }

    public bool ValidateAnimationId(string? animationId) =>
        animationId == WITHOUT_ANIMATION
        || (!string.IsNullOrEmpty(animationId) && _expeditionCharacterHolder?.AnimatorConfig?.AnimationConfigs.ContainsKey(animationId) == true);

    private CharacterAnimationConfig? GetAnimationByAction(CharacterAction action, Vector3 targetPosition, string? animationID)
    {
        _lastRunAnimationConfig = null;
        if (!_expeditionCharacterHolder.Exists() || GetAnimationConfigs(action, animationID) is not { Count: > 0 } configs)
            return null;

        _lastRunAnimationConfig =
            CharacterAnimationConfigHelper.GetAnimationConfigByRotation(configs, _expeditionCharacterHolder.Owner.WorldPosition, targetPosition);
        SetHorizontalReverse(_expeditionCharacterHolder.Owner, _lastRunAnimationConfig.HorizontalReverse);
        return _lastRunAnimationConfig;
    }

    /// <summary>An action with variants of its own draws one of them, whatever was asked for.</summary>
    private AnimationDirectionConfigDictionary? GetAnimationConfigs(CharacterAction action, string? animationID)
    {
        if (animationID == WITHOUT_ANIMATION || _expeditionCharacterHolder?.AnimatorConfig is not { } config)
            return null;
        var id = _defaultCharacterAnimations.TryGetValue(action, out var variants) ? variants.RandomAnimationId : animationID;
        return string.IsNullOrEmpty(id) ? null : config.AnimationConfigs.GetValueOrDefault(id);
    }

    private static void SetHorizontalReverse(SceneObject character, bool reverse)
    {
        var width = MathF.Abs(character.Scale.X);
        character.Scale = character.Scale with { X = reverse ? -width : width };
    }

    /// <summary>The shortest clip whose name contains this one.</summary>
    private static string? GetFullAnimationName(ISkeleton skeleton, string animationName)
    {
        string? shortest = null;
        foreach (var name in animationName == "" ? [] : skeleton.AnimationNames)
        {
            if (name.Contains(animationName, StringComparison.Ordinal) && (shortest == null || name.Length < shortest.Length))
                shortest = name;
        }

        return shortest;
    }

    private Task RunAnimation(CharacterAnimationConfig config)
    {
        var holder = _expeditionCharacterHolder!;
        if (holder.Skeleton is not { } skeleton || GetFullAnimationName(skeleton, config.ActionAnimationName) is not { } clip)
            return Task.CompletedTask;

        if (config.ActionAnimationName == holder.CurrencyThrowAnimationName)
            holder.CurrencyThrowScenario.ExecuteSafe();
        if (config.Duration > 0)
        {
            skeleton.SetAnimation(clip, loops: false);
            return Wait.Seconds(config.Duration);
        }

        var entry = skeleton.SetAnimation(clip, config.Looped);
        if (config.Looped)
            return Task.CompletedTask;

        // A clip that another one has replaced will never end.
        var hasEnded = false;
        entry.Ended += () => hasEnded = true;
        return Wait.Until(() => hasEnded || skeleton.Current != entry || !holder.Exists());
    }

    /// <summary>The variants of one action.</summary>
    private sealed class DefaultAnimationConfig
    {
        private readonly List<(int Probability, string Id)> _animationByProbability = [];
        private readonly int _maxProbability;

        public DefaultAnimationConfig(IReadOnlyDictionary<string, CharacterDefaultAnimationConfig> animations)
        {
            foreach (var (id, config) in animations)
                _animationByProbability.Add((_maxProbability += config.ProbabilityWeight, id));
        }

        public string? RandomAnimationId
        {
            get
            {
                if (_animationByProbability.Count == 1)
                    return _animationByProbability[0].Id;
                var drawn = _maxProbability > 0 ? Dice.Int(0, _maxProbability) : 0;
                return _animationByProbability.Find(animation => animation.Probability > drawn).Id;
            }
        }
    }
}
