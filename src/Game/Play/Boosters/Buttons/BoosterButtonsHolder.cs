using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>The bar at the foot of a level, with a button for each booster in the order in which they are unlocked.</summary>
public sealed class BoosterButtonsHolder : LevelBar
{
    private readonly Row _row = new(40, "Buttons") { Anchor = Side.Top, Size = new(1000, 184), Offset = new(0, -130) };
    private readonly Dictionary<BoosterType, Rect> _buttonPositionCache = [];

    private IBoosterInventoryService _inventory = null!;
    private IBoosterButtonPositionService _positions = null!;

    public BoosterButtonsHolder() : base("Boosters")
    {
        Buttons = [.. Enum.GetValues<BoosterType>().Select(type => new BoosterButtonController(type))];
        foreach (var button in Buttons)
            _row.Add(button);
        Add(_row);
        _row.Add(new ButtonInputHandler());
    }

    public IReadOnlyList<BoosterButtonController> Buttons { get; }

    [Inject]
    public void Inject(IBoosterInventoryService inventory, IBoosterButtonPositionService positions)
    {
        (_inventory, _positions) = (inventory, positions);
        positions.RegisterButtonHolder(this);
    }

    /// <summary>Orders the buttons and shows how their boosters stand. What the game doesn't offer has no place.</summary>
    public void Activate()
    {
        // Each mode has a bar of its own.
        _positions.RegisterButtonHolder(this);
        _buttonPositionCache.Clear();
        _inventory.UpdateData();
        var index = 0;
        foreach (var button in Buttons.Order(new BoosterButtonControllerComparer()))
        {
            button.SiblingIndex = index++;
            button.Active = _inventory.IsBoosterOn(button.BoosterType) && IsConfigured(button.BoosterType);
            button.UpdateBoosterButtonUi();
        }
    }

    /// <summary>Remembers where the buttons rest, for who asks while the bar has slid away.</summary>
    public void CacheButtonPositions()
    {
        foreach (var button in Buttons)
            _buttonPositionCache[button.BoosterType] = button.WorldRect;
    }

    /// <summary>A resting bar is asked itself, as the window may have been resized.</summary>
    public Rect GetBoosterButtonPosition(BoosterType type) =>
        Offset != Vector2.Zero && _buttonPositionCache.TryGetValue(type, out var resting) ? resting : Buttons.First(button => button.IsBoosterTypeEquals(type)).WorldRect;

    private static bool IsConfigured(BoosterType type) => type switch
    {
        BoosterType.Claw => BoosterData.BoosterConfigModel.isShuffleOn,
        BoosterType.Propeller => BoosterData.BoosterConfigModel.isUndoOn,
        _ => true,
    };
}

/// <summary>The boosters that are unlocked first come first.</summary>
public sealed class BoosterButtonControllerComparer : IComparer<BoosterButtonController>
{
    public int Compare(BoosterButtonController? x, BoosterButtonController? y) => Nullable.Compare(x?.GetUnLockLevel(), y?.GetUnLockLevel());
}
