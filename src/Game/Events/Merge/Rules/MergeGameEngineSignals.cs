using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>What the view of a board and the game around it ask of the rules. Keys and the lone texts are the board's id.</summary>
public static class MergeGameEngineSignals
{
    public sealed class Click : IdentitySignal<string, ClickData>;

    public sealed class DoubleClick : IdentitySignal<string, BoardElementPosition>;

    public sealed class DragStart : IdentitySignal<string, DragData>;

    public sealed class DragEnd : IdentitySignal<string, DragData>;

    public sealed class PointerPressed : IdentitySignal<string>;

    public sealed class PointerReleased : IdentitySignal<string>;

    public sealed class Delete : IdentitySignal<string, BoardElementPosition>;

    public sealed class QueueRelease : Signal<string>;

    public sealed class SecondaryProducerTap : Signal<string>;

    public sealed class RevealNextArea : Signal<string>;

    /// <summary>The area's index.</summary>
    public sealed class AreaRevealAnimationFinished : IdentitySignal<string, int>;

    /// <summary>The bottom row is about to leave: it goes out of play.</summary>
    public sealed class PrepareBoardScroll : Signal<string>;

    /// <summary>Moves the window up by one row.</summary>
    public sealed class AdvanceBoardScroll : Signal<string>;

    /// <summary>The row that came in, or the one that was about to leave when nothing scrolled.</summary>
    public sealed class BoardScrollAnimationFinished : IdentitySignal<string, int>;

    /// <summary>Nothing waits for an animation any longer, and all owed rows are scrolled at once.</summary>
    public sealed class SettleBoardAnimations : Signal<string>;

    /// <summary>Once a frame, for all boards.</summary>
    public sealed class Tick : Signal;

    /// <summary>For developers, and for all boards.</summary>
    public static class Cheats
    {
        public sealed class CreateBoardElement : Signal<string, CellType, BoardElementPosition>;

        public sealed class ClearBoard : Signal;

        public sealed class RevealNextArea : Signal;

        public sealed class GrantProducerUpgrade : Signal;

        public sealed class ResetProducerUpgrade : Signal;

        public sealed class ActivateSecondaryProducer : Signal;
    }
}

/// <summary>The board with this id has changed and should be stored.</summary>
public sealed class SaveMergeEngineSnapshotSignal : IdentitySignal<string>;

/// <summary>A new item stands on the board, as the player sees it.</summary>
public sealed class MergeGameElementCreatedSignal : IdentitySignal<string, MergeGameEntity>;

/// <summary>A produced or released item has arrived, so the orders that it serves can be stored.</summary>
public sealed class MergeGameSaveOrdersSignal : IdentitySignal<string, MergeGameEntity>;

/// <summary>The player wants to know more about the selected item.</summary>
public sealed class ItemInfoClickedSignal : Signal<MergeGameEntity>;

public sealed class DebugIdMergeGameSignal : Signal<bool>;
