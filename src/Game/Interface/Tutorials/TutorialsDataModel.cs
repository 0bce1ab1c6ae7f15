using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Tutorials;

/// <summary>What one feature remembers of its tutorial: whether the player saw it, and marks of its steps.</summary>
public sealed class TutorialData(bool seenFtue, Dictionary<string, bool>? meta)
{
    public bool SeenFtue = seenFtue;
    public Dictionary<string, bool> Meta = meta ?? [];
}

public sealed class TutorialsData
{
    public Dictionary<string, TutorialData?> Tutorials = [];
}

/// <summary>The tutorials of all features, by names that the features choose. One not heard of yet counts as not seen.</summary>
public sealed class TutorialsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<TutorialsData>(dirtyObserver, fileSystem, logger, clientDomain)
{
    public bool IsSeenFtue(string featureName) => GetTutorialDataSafe(featureName).SeenFtue;

    public void SetFtueState(string featureName, bool state)
    {
        GetTutorialDataSafe(featureName).SeenFtue = state;
        Save();
    }

    public bool GetMetaData(string featureName, string key, bool defaultValue) =>
        GetTutorialDataSafe(featureName).Meta.GetValueOrDefault(key, defaultValue);

    public void SetMetaData(string featureName, string key, bool value)
    {
        GetTutorialDataSafe(featureName).Meta[key] = value;
        Save();
    }

    /// <summary>The feature's record, which is made when there is none; the next save keeps it.</summary>
    public TutorialData GetTutorialDataSafe(string featureName)
    {
        if (Data.Tutorials.GetValueOrDefault(featureName) is not { } tutorial)
            Data.Tutorials[featureName] = tutorial = new(false, null);
        return tutorial;
    }

    public void ResetTutorialData(string featureName)
    {
        Data.Tutorials[featureName] = new(false, null);
        Save();
    }

    public void ResetAllTutorials()
    {
        Data.Tutorials.Clear();
        Save();
    }
}

[RootInstaller]
public sealed class TutorialsInstaller : Installer
{
    protected override void Install(Container bind) =>
        bind.Single<TutorialsDataModel>().AsInterfacesAndSelf().With(nameof(TutorialsDataModel));
}
