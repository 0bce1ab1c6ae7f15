using Oravine.Engine.Injection;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Tutorials;

public sealed class TutorialsData
{
    /// <summary>By feature.</summary>
    public Dictionary<string, TutorialData> Tutorials = [];
}

public sealed class TutorialData
{
    public bool SeenFtue;
    public Dictionary<string, bool> Meta = [];
}

/// <summary>What the player has been taught.</summary>
public sealed class TutorialsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger)
    : DataModel<TutorialsData>(dirtyObserver, fileSystem, logger, "TutorialsDataModel")
{
    /// <summary>False where nothing was loaded: tools and tests play levels that teach nobody.</summary>
    public bool IsLoaded => Data != null;

    public bool IsSeenFtue(string featureName) => Data.Tutorials.TryGetValue(featureName, out var tutorial) && tutorial.SeenFtue;

    /// <summary>State 1 means seen.</summary>
    public void SetFtueState(string featureName, int state)
    {
        if (!Data.Tutorials.TryGetValue(featureName, out var tutorial))
            Data.Tutorials[featureName] = tutorial = new();
        tutorial.SeenFtue = state == 1;
        Save();
    }
}

[RootInstaller]
public sealed class TutorialsInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TutorialsDataModel>().AsInterfacesAndSelf();
}
