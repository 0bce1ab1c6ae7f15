using Newtonsoft.Json.Linq;

namespace Oravine.Game.Puzzle.Rules.Replays;

/// <summary>What can come into a running board from outside. The numbers are stored.</summary>
public enum BoardInput : byte
{
    /// <summary>Nothing came in; the board was looked at, and the value is its figure.</summary>
    Look = 0,

    /// <summary>The player's tap on a queue item or shooter.</summary>
    Tap = 1,
    Booster = 2,

    /// <summary>A booster that waits for the player's choice is put away.</summary>
    Regret = 3,

    /// <summary>The level is lost; the value is the reason.</summary>
    Loss = 4,
    PlayOn = 5,
    DeadlockPlayOn = 6,
    Revive = 7,
    Pause = 8,
    Resume = 9,
}

/// <summary>What came into a board, and after how many ticks.</summary>
public readonly record struct BoardEntry(int Tick, BoardInput Input, int Value);

/// <summary>All that a level took from outside since it was built: with its layout this is enough to play it again.</summary>
public sealed class BoardJournal
{
    /// <summary>What the level was begun with (its seed, settings and helpers), by name.</summary>
    public Dictionary<string, JToken> Terms { get; init; } = [];

    public List<BoardEntry> Entries { get; init; } = [];

    /// <summary>The entries that have done something to the board. However often it is played again, they never get fewer.</summary>
    public int CountDeeds() => Entries.Count(entry => entry.Input != BoardInput.Look);
}
