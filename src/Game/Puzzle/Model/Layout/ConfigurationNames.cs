namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>The names of the configurations that a board element may have.</summary>
public static class ConfigurationNames
{
    public const string Color = "color";
    public const string Health = "health";
    public const string Hidden = "hidden";
    public const string BlockerGroup = "blocker_group";
    public const string Width = "width";
    public const string LockedArea = "locked_area";
    public const string Locked = "locked";
    public const string Pair = "pair";
    public const string Damage = "damage";
    public const string BlockerView = "blocker_view";
    public const string Toggled = "toggled_component";
    public const string ExtraLayerView = "extra_layer_view_component";
    public const string Shoot = "shoot";
    public const string Unlock = "unlock";
    public const string ColorPhases = "color_phases";
    public const string Collectable = "collectable";
    public const string HolderLock = "holder_lock";

    /// <summary>The extent of an area element.</summary>
    public const string Size = "size";

    /// <summary>The cupcakes of a tray.</summary>
    public const string MultiColor = "multi_color";
}
