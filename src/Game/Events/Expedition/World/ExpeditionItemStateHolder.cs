using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World.Items;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The thing in the world that stands for an interaction, in its present state.</summary>
public class ExpeditionItemStateHolder : Component, ICameraTarget
{
    /// <summary>Never raised: an item stays where it stands.</summary>
    public event PositionChangeDelegate? PositionUpdated
    {
        add { }
        remove { }
    }

    public string SpawnId { get; private set; } = "";

    /// <summary>The interaction whose state this is, or "passed_state".</summary>
    public string? InteractionId { get; set; }

    public bool IsPassedState { get; private set; }

    public ReplacedCharacterAnimationConfig? ReplacedCharacterAnimationConfig { get; private set; }

    /// <summary>Plays when the state takes the place of another one.</summary>
    public ScenarioBase? InState { get; init; }

    public ScenarioBase? IdleState { get; init; }

    /// <summary>Plays before another state takes its place.</summary>
    public ScenarioBase? OutState { get; init; }

    /// <summary>Marks the selected item.</summary>
    public ScenarioBase? ActiveState { get; init; }

    /// <summary>Takes the mark away.</summary>
    public ScenarioBase? InactiveState { get; init; }

    /// <summary>Answers a tap on an item that can't be reached yet and has no tooltip.</summary>
    public ScenarioBase? LockedState { get; init; }

    /// <summary>The character's animation, when this state has one of its own.</summary>
    public string? ReplacedCharacterInteraction { get; init; }

    /// <summary>Makes the effect of an interaction, when this state has one of its own.</summary>
    public Func<SceneObject>? ReplacedInteractionEffect { get; init; }

    public RewardsHolderView? RewardsHolder { get; init; }

    public ResourceAsset? ChestTooltipAsset { get; init; }

    public ResourceAsset? PackTooltipAsset { get; init; }

    /// <summary>Where the item's tooltip opens. An item without it gets none.</summary>
    public SceneObject? ToolTipContainer { get; init; }

    public Vector3 ToolTipOverrideScale { get; init; } = Vector3.One;

    /// <summary>How the character walks at this item, in place of the spawn's own way.</summary>
    public ExpeditionMovementConfig? ReplacedMovementConfig { get; init; }

    /// <summary>Shows no tooltip as long as it can't be reached.</summary>
    public bool WithoutTooltip { get; init; }

    public ExpeditionParticleEffectExtensionSettings? InteractionEffectSettings { get; init; }

    public ExpeditionParticleEffectExtensionSettings? OveralayEffectSettings { get; init; }

    /// <summary>What the item does with the character.</summary>
    public ExpeditionItemInteractionAnimationsHolder? InteractionAnimationsHolder { get; init; }

    /// <summary>Lets the item glow.</summary>
    public GlowInteractionController? GlowInteractionController { get; init; }

    public bool IsActivityObstacleItem { get; init; }

    /// <summary>What a tap hits.</summary>
    public HitBox? BoundingCollider { get; private set; }

    public Vector3 Position => Owner.WorldPosition;

    public Box TargetBounds => new(Position, (BoundingCollider?.Size ?? Vector3.Zero) with { Z = 1 });

    public void InitItemInfo(
        string spawnId, string interactionId, bool isPassedState, ReplacedCharacterAnimationConfig? replacedCharacterAnimationConfig,
        IInteractionInfo? interactionInfo)
    {
        (SpawnId, InteractionId, IsPassedState) = (spawnId, interactionId, isPassedState);
        ReplacedCharacterAnimationConfig = replacedCharacterAnimationConfig;
        if (interactionInfo?.Rewards is { } rewards && RewardsHolder.Exists())
            RewardsHolder.SetRewards(rewards);
    }

    protected override void OnCreate()
    {
        BoundingCollider = Get<HitBox>();
        InteractionEffectSettings?.ParticleEffectCollider?.Owner.Active = false;
        OveralayEffectSettings?.ParticleEffectCollider?.Owner.Active = false;
    }
}
