using Oravine.Game.Base.Kits;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>Makes sure, before it is entered, that a restored level can be shown.</summary>
public interface ILevelRecoveryAssetsPrepareHandler
{
    Task<bool> PreloadLevelRecoveryLevel(int levelId, IBoardLayoutData boardLayout, CancellationToken cancellationToken);
}

/// <summary>The puzzle's toys are built in code, so any of its boards can be drawn and nothing has to be fetched.</summary>
public sealed class LevelRecoveryAssetsPrepareHandler : ILevelRecoveryAssetsPrepareHandler
{
    public Task<bool> PreloadLevelRecoveryLevel(int levelId, IBoardLayoutData boardLayout, CancellationToken cancellationToken) =>
        Task.FromResult(boardLayout is VedevIvuveBoardLayoutData { VedevIvuveLayout: not null });
}
