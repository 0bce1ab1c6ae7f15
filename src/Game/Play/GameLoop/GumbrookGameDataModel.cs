/*
 * Keeps a saved count of the free play-ons used on a full holder. The count only goes up here and
 * is never compared with the allowance in IGumbrookConfigService.GetFreeOutOfSpace, so a caller
 * has to compare the two before it calls UseFreeOutOfSpace.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.GameLoop;

public sealed class GumbrookGameData
{
    public int FreeOutOfSpaceUsage;
}

/// <summary>Counts the free play-ons that the player has used when the holder was full.</summary>
public interface IGumbrookGameDataModel
{
    int GetFreeOutOfSpaceUsage { get; }

    void UseFreeOutOfSpace();
}

public sealed class GumbrookGameDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<GumbrookGameData>(dirtyObserver, fileSystem, logger, clientDomain), IGumbrookGameDataModel
{
    public int GetFreeOutOfSpaceUsage => Data.FreeOutOfSpaceUsage;

    public void UseFreeOutOfSpace()
    {
        Data.FreeOutOfSpaceUsage++;
        // Comes after the increment, so that what is saved includes this use.
        Save();
    }
}

[RootInstaller]
public sealed class GumbrookGameDataInstaller : Installer
{
    /// <summary>
    /// The name fills the constructor's clientDomain, so renaming the class changes that string
    /// too.
    /// </summary>
    protected override void Install(Container bind) => bind.Single<GumbrookGameDataModel>().AsInterfacesAndSelf().With(nameof(GumbrookGameDataModel));
}
