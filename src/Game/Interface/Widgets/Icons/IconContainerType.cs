namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>The places on the screens where features show their icons.</summary>
public enum IconContainerType
{
    LobbyRight = 0,
    LobbyLeft = 1,
    LobbyTop = 2,
    LobbyBottom = 3,
    MetaRight = 4,
    MetaLeftBottom = 5,
    MetaLeftTop = 6,
    LobbyBottomLeft = 7,
    LowerMiddle = 8,
    LobbyBottomRight = 9,
    MergeChain = 10,
    MergeReveal = 11,
    MergeBingo = 12,
}
