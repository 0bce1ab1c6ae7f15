using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration;

public sealed class StatesVersionDataModel : DataModel
{
    public Dictionary<string, int> Versions = [];
}

/// <summary>The version of each part of the player's state that the backend last confirmed.</summary>
public sealed class StatesVersionData : CloudSavedData<StatesVersionDataModel, StatesVersionData>;
