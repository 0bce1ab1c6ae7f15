/*
 * Sets up a player's stored blocks, either from the list of an older build or from the
 * configuration. The conversion works on the repository's model directly and saves after
 * converting, while the command for new users leaves saving to its caller.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.League.Commands;

/// <summary>Takes over the blocks that an older build has stored.</summary>
/// <param name="isJoinedToQiroMaster">Whether that build had the player in the league.</param>
public sealed class TryConvertOldQiroMasterDataCommand(QiroMasterRepository repository, IPlayerProgress playerProgress, bool isJoinedToQiroMaster) : ICommand
{
    private const string OldJoinedKey = "QiroMasterJoined";

    public TryConvertOldQiroMasterDataCommand(QiroMasterRepository repository, IPlayerProgress playerProgress)
        : this(repository, playerProgress, Preferences.Current.GetBool(OldJoinedKey))
    {
    }

    public void Execute()
    {
        var model = repository.Model;
        // Blocks in the present form win, and the old list is only dropped.
        if (model.previousAndCurrentBlocks.Count > 0)
        {
            model.playerQiroBlocks = null;
            return;
        }

        if (model.playerQiroBlocks is not { Count: > 0 } old)
        {
            if (model.qiroMasterJoinState == QiroMasterJoinState.NotDetermined)
                repository.Change(static stored => stored.qiroMasterJoinState = QiroMasterJoinState.NotJoined);
            return;
        }

        Convert(model, old);
        repository.Save();
    }

    private void Convert(QiroMasterPlayersBlocksModel model, List<QiroBlock> old)
    {
        var config = repository.GetQiroMasterConfigModel();
        var (progress, end, given) = (playerProgress.GetProgress(), 0, new List<QiroBlock>());
        // TakeWhile checks end before each block, after the body has added the previous one, so
        // the loop must stay lazy. With spans of 10 and a progress of 15, end goes 0, 10, 20, and
        // two blocks are given. A progress of exactly 20 gives a third.
        foreach (var block in old.TakeWhile(_ => end <= progress))
        {
            if (block.levelCount == 0 && config.TryGetQiroBlock(block.uniqueId, out var configured))
                block.levelCount = configured.levelCount;
            given.Add(block);
            end += block.Span();
        }

        // The old build's flag decides first. Otherwise a player with levels left in the old
        // blocks has not joined, and one who has finished them all is left undetermined.
        model.qiroMasterJoinState = isJoinedToQiroMaster ? QiroMasterJoinState.Joined
            : progress < QiroMasterUtils.GetTotalLevelCountOfBlocks(old) ? QiroMasterJoinState.NotJoined
            : QiroMasterJoinState.NotDetermined;
        (model.previousAndCurrentBlocks, model.lastJourney, model.lastJourneyId) = (given, old[^1], old[^1].uniqueId);
    }
}

/// <summary>Gives a player without blocks the first one. The caller saves.</summary>
public sealed class InitializeQiroBlocksForNewUserCommand(QiroMasterRepository repository, QiroMasterConfigDataModel configDataModel, string? lastFetchedBlockId)
    : ICommand
{
    public void Execute()
    {
        repository.ClearPreviousBlocks();
        repository.AppendBlock(QiroMasterUtils.GetFirstInitialQiroBlock(configDataModel));
        // An id that the configuration does not know leaves the last journey as it was.
        if (configDataModel.TryGetQiroBlock(lastFetchedBlockId, out var last))
            repository.SetLastJourneyBlock(last);
    }
}
