namespace Oravine.Game.Base.Common;

/// <summary>How far an item of a merge board has come.</summary>
public enum UIBoardItemStatus
{
    Inactive = 0,
    Hidden = 1,
    Discovered = 2,
    MarkedForMerge = 3,
    AlreadyMerge = 4,
}
