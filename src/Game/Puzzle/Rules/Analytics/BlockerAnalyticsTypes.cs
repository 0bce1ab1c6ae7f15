using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules.Analytics;

/// <summary>What analytics calls the blockers. Reports are compared over years, so the names outlive those of the game.</summary>
public static class BlockerAnalyticsTypes
{
    public const string Fence = "fence";
    public const string CubeBlock = "cube_block";
    public const string RemovableBlocker = "removable_blocker";
    public const string HalfJelly = "half_jelly";
    public const string CupcakeBox = "cupcake_box";
    public const string Pencil = "pencil";
    public const string Weight = "weight";
    public const string Crate = "crate";
    public const string BricksWall = "bricks_wall";
    public const string ColorChangingBlocker = "color_changing_blocker";
    public const string Accordion = "accordion";
    public const string HiddenPixels = "hidden_pixels";
    public const string LockedJelly = "locked_jelly";
    public const string NestingJelly = "nesting_jelly";
    public const string CowHolder = "cow_holder";
    public const string FrozenShooter = "frozen_shooter";
    public const string LockedQueue = "locked_que";

    public static string? GetAnalyticsTypeForViewType(string? viewTypeId) => viewTypeId switch
    {
        ViewTypeIds.Chain => Fence,
        ViewTypeIds.MergedPixel => CubeBlock,
        ViewTypeIds.RemovableWall => RemovableBlocker,
        ViewTypeIds.PairShooter => HalfJelly,
        ViewTypeIds.CupcakeTrayBlocker => CupcakeBox,
        ViewTypeIds.Gate => Pencil,
        ViewTypeIds.Weight => Weight,
        ViewTypeIds.Crate => Crate,
        ViewTypeIds.BlockedArea => BricksWall,
        ViewTypeIds.ColorChangingBlocker => ColorChangingBlocker,
        ViewTypeIds.Accordion => Accordion,
        _ => null,
    };

    /// <summary>What a condition unlocks shows in its group; where it does not, the kind of condition tells.</summary>
    public static string? GetAnalyticsTypeForUnlockCondition(UnlockConditionData condition, Entity? groupEntity)
    {
        var worn = groupEntity?.TryGetComponent<ExtraLayerViewComponent>(out var extra) == true ? GetAnalyticsTypeForViewType(extra.ViewTypeId) : null;
        var own = groupEntity?.TryGetComponent<ViewComponent>(out var view) == true ? GetAnalyticsTypeForViewType(view.ViewTypeId) : null;
        return worn ?? own ?? condition.Condition switch
        {
            UnlockConditionType.RemoveMachinesFromQueue => condition.ColorIndex >= 0 ? Weight : FrozenShooter,
            UnlockConditionType.DestroyCells => LockedQueue,
            _ => null,
        };
    }
}
