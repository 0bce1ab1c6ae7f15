using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration;

public sealed class StatesVersionDataModel : DataModel
{
    public Dictionary<string, int> Versions = [];

    /// <summary>The versions that were fetched or sent last.</summary>
    [RemoteDataIgnore] public Dictionary<string, int> Replicated = [];

    /// <summary>None before the first fetch.</summary>
    [RemoteDataIgnore] public StateEdition? Edition;

    public int GetVersion(string namespaceName) => Versions.GetValueOrDefault(namespaceName);
}

/// <summary>
/// The version of each domain of the player's state on this device. One above the backend's marks a change that has not arrived there.
/// It counts only as long as no other device has written: that the edition tells.
/// </summary>
public sealed class StatesVersionData : CloudSavedData<StatesVersionDataModel, StatesVersionData>
{
    /// <summary>A device that was last online before there were editions has what was there before the first one.</summary>
    public static StateEdition Edition => Model.Edition ?? new(0, 0);

    /// <summary>Returns the new version.</summary>
    public static int IncrementVersion(string namespaceName, bool save)
    {
        var version = Model.GetVersion(namespaceName) + 1;
        SetVersion(namespaceName, version, save);
        return version;
    }

    public static void SetEdition(StateEdition? edition)
    {
        Model.Edition = edition;
        SaveData();
    }

    public static void SetVersion(string namespaceName, int version, bool save)
    {
        Model.Versions[namespaceName] = version;
        if (save)
            SaveData();
    }
}
