namespace Oravine.Game.Puzzle.Model;

/// <summary>One merge in the holder: the shooter that took the bullets, and those that gave some.</summary>
public sealed record MergeInfo(int TargetMachineId, IReadOnlyList<int> MergedMachineIds);
