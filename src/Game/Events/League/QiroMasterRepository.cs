/*
 * Reads and changes the player's stored league state and gives access to the configured blocks.
 * The methods that place blocks edit the loaded model in memory, so several edits can share one
 * save; the progress, id and popup methods go through Change, which saves at once.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.League;

/// <summary>The way to the player's blocks and to those that are configured. Both models are the live ones.</summary>
public sealed class QiroMasterRepository(ISaveLoadData<QiroMasterPlayersBlocksModel> blocks, ISaveLoadData<QiroMasterConfigDataModel> configuration)
{
    public QiroMasterPlayersBlocksModel Model => blocks.Load();

    public QiroMasterConfigDataModel GetQiroMasterConfigModel() => configuration.Load();

    public void Save() => Save(Model);

    public void Save(QiroMasterPlayersBlocksModel model) => blocks.Save(model);

    // The caller saves after these four.

    public void ClearPreviousBlocks() => Model.previousAndCurrentBlocks = [];

    /// <summary>
    /// Goes to the front, so the blocks already there move back by one place. The mark is set on
    /// the passed object itself.
    /// </summary>
    public void SetConversionBlock(QiroBlock? block)
    {
        if (block == null)
            return;
        block.isSolid = true;
        Model.previousAndCurrentBlocks.Insert(0, block);
    }

    public void AppendBlock(QiroBlock? block)
    {
        if (block != null)
            Model.previousAndCurrentBlocks.Add(block);
    }

    /// <summary>
    /// Replaces the former last journey; null keeps it.
    /// </summary>
    public void SetLastJourneyBlock(QiroBlock? block)
    {
        if (block == null)
            return;
        block.isSolid = false;
        Model.lastJourney = block;
    }

    /// <summary>One win is one step, whatever it pays.</summary>
    public void IncrementQiroMasterProgress(int crownCount) => Change(model => model.qiroMasterProgress++);

    public void ResetQiroMasterProgress() => Change(model => model.qiroMasterProgress = 0);

    public void SaveQiroMastersEventId(string? id) => Change(model => model.qiroMastersEventId = id);

    public void SaveQiroMasterId(string? id) => Change(model => model.QiroMasterId = id);

    public void ResetPopUpShownCounts() => Change(model => model.popUpVisibilityData = new());

    /// <summary>
    /// Save loads the model again, so the edit is kept because Load returns the same live object.
    /// </summary>
    internal void Change(Action<QiroMasterPlayersBlocksModel> change)
    {
        change(Model);
        Save();
    }
}
