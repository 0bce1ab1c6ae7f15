using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Treadmill;

namespace Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

/// <summary>Introduces a booster when the player has one to try and none is at work.</summary>
public abstract class BoosterTutorialControllerBase(
    FirstEncounterTutorials tutorials, IBoosterInventoryService inventory, IReadOnlyList<IShooterPickingBooster> pickingBoosters,
    BoosterType booster, string tutorialId) : VedevIvuveTriggerTutorialBase<VedevIvuveLevelInitializedSignal>(tutorials, tutorialId, priority: 1)
{
    internal static bool CanTry(IBoosterInventoryService inventory, BoosterType booster) =>
        inventory.GetBoosterHandler(booster) is { } handler && handler.State.Value != BoosterStateKind.Locked && handler.CanUse();

    protected override bool ShouldShowTutorial() => CanTry(inventory, booster) && !pickingBoosters.Any(static picking => picking.IsActive);
}

public sealed class VedevIvuveAddSlotTutorialController(FirstEncounterTutorials tutorials, IBoosterInventoryService inventory)
    : BoosterTutorialControllerBase(tutorials, inventory, [], BoosterType.AddSlot, "VedevIvuveAddSlotTutorial");

public sealed class VedevIvuvePropellerTutorialController(
    FirstEncounterTutorials tutorials, IReadOnlyList<IShooterPickingBooster> pickingBoosters, IBoosterInventoryService inventory)
    : BoosterTutorialControllerBase(tutorials, inventory, pickingBoosters, BoosterType.Propeller, "VedevIvuvePropellerTutorial");

public sealed class VedevIvuveClawTutorialController(
    FirstEncounterTutorials tutorials, IReadOnlyList<IShooterPickingBooster> pickingBoosters, IBoosterInventoryService inventory)
    : BoosterTutorialControllerBase(tutorials, inventory, pickingBoosters, BoosterType.Claw, "VedevIvuveClawTutorial");

/// <summary>Waits for the first time that the holder's shooters can be merged.</summary>
public sealed class VedevIvuveHolderMergeTutorialController(FirstEncounterTutorials tutorials, IBoosterInventoryService inventory)
    : VedevIvuveTriggerTutorialBase<VedevIvuveHolderMergeAvailableSignal, object?>(tutorials, "VedevIvuveHolderMergeTutorial")
{
    protected override bool ShouldShowTutorial(object? payload) => BoosterTutorialControllerBase.CanTry(inventory, BoosterType.Merger);
}

/// <summary>Introduces a helper in the first level that the player takes it along into.</summary>
public abstract class PreBoosterTutorialController(
    FirstEncounterTutorials tutorials, IVedevIvuvePreBoostersController preBoosters, PreBoosterKind kind, string tutorialId, int priority = 0)
    : VedevIvuveTriggerTutorialBase<VedevIvuveLevelInitializedSignal>(tutorials, tutorialId, priority: priority)
{
    protected override bool ShouldShowTutorial() => preBoosters.IsActivePreBooster(kind);

    protected override GameAction CreateTutorialAction(IAsset tutorialAsset) =>
        new PreBoosterTutorialAction(GetActionPriority(), tutorialAsset, GetTutorialId(), ShowTutorial);
}

/// <summary>Stands beside the game, where the player may ask for a booster's offer: it makes way, and comes back after the offer.</summary>
public sealed class PreBoosterTutorialAction(int priority, IAsset? tutorialAsset, string tutorialId, Action showAgain)
    : VedevIvuveGenericTutorialAction(priority, tutorialAsset, tutorialId)
{
    private readonly Subscriptions _offers = new();

    protected override void OnShown()
    {
        base.OnShown();
        _offers.On(SignalBus.Get<BoosterClickToPurchaseSignal>(), _ => MakeWay());
    }

    protected override void OnHidden()
    {
        _offers.Clear();
        base.OnHidden();
    }

    private void MakeWay()
    {
        showAgain();
        Complete();
    }
}

public sealed class VedevIvuveJokerTutorialController(FirstEncounterTutorials tutorials, IVedevIvuvePreBoostersController preBoosters)
    : PreBoosterTutorialController(tutorials, preBoosters, PreBoosterKind.Joker, "VedevIvuveJokerTutorial");

/// <summary>Points at the skateboards once the new one has been counted among them.</summary>
public sealed class VedevIvuveExtraSkateboardTutorialController(FirstEncounterTutorials tutorials, IVedevIvuvePreBoostersController preBoosters)
    : PreBoosterTutorialController(tutorials, preBoosters, PreBoosterKind.ExtraSkateboard, "VedevIvuveExtraSkateboardTutorial", ExtraSkateboards.Priority + 1);

public sealed class VedevIvuveFireworkTutorialController(FirstEncounterTutorials tutorials, IVedevIvuvePreBoostersController preBoosters)
    : PreBoosterTutorialController(tutorials, preBoosters, PreBoosterKind.Bomb, "VedevIvuveFireworkTutorial");
