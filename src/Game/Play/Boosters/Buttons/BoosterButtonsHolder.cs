using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>The bar at the foot of a level, with a button for each booster in the order in which they are unlocked.</summary>
public sealed class BoosterButtonsHolder : LevelBar
{
    private readonly Row _row = new(40, "Buttons") { Anchor = Side.Top, Size = new(1000, 184), Offset = new(0, -130) };

    private IBoosterInventoryService _inventory = null!;

    public BoosterButtonsHolder() : base("Boosters")
    {
        Buttons = [.. Enum.GetValues<BoosterType>().Select(type => new BoosterButtonController(type))];
        foreach (var button in Buttons)
            _row.Add(button);
        Add(_row);
    }

    public IReadOnlyList<BoosterButtonController> Buttons { get; }

    [Inject]
    public void Inject(IBoosterInventoryService inventory, IBoosterButtonPositionService positions)
    {
        _inventory = inventory;
        positions.RegisterButtonHolder(this);
    }

    /// <summary>Orders the buttons and shows how their boosters stand. What the game doesn't offer has no place.</summary>
    public void Activate()
    {
        var index = 0;
        foreach (var button in Buttons.OrderBy(button => _inventory.GetBoosterHandler(button.BoosterType).GetBoosterUnlockLevel()))
        {
            button.SiblingIndex = index++;
            button.Active = _inventory.IsBoosterOn(button.BoosterType) && IsConfigured(button.BoosterType);
            button.UpdateBoosterButtonUi();
        }

        // The first levels are for the shooters alone; the bar comes with its first booster.
        Active = Buttons.Any(button => button.Active && IsUnlocked(_inventory.GetBoosterHandler(button.BoosterType)));
    }

    private static bool IsUnlocked(BoosterInventoryHandler handler) => handler.IsTutorialLevel() || handler.IsPassedTutorialLevel();

    private static bool IsConfigured(BoosterType type) => type switch
    {
        BoosterType.Claw => BoosterData.BoosterConfigModel.isShuffleOn,
        BoosterType.Propeller => BoosterData.BoosterConfigModel.isUndoOn,
        _ => true,
    };
}
