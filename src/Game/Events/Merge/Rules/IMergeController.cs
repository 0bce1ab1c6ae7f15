using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>Which items merge, and into what.</summary>
public interface IMergeController
{
    /// <summary>Whether the first item may be dropped on the second to merge with it.</summary>
    bool CanMerge(MergeGameEntity? item, MergeGameEntity? target);

    string? GetMergeResult(MergeGameEntity? item, MergeGameEntity? target);

    /// <summary>Any partner on the board.</summary>
    bool TryGetRandomItemToMerge(MergeGameEntity first, [NotNullWhen(true)] out MergeGameEntity? second);
}
