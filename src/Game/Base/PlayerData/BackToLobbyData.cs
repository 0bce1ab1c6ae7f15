namespace Oravine.Game.Base.PlayerData;

public sealed class BackToLobbyDataModel : DataModel
{
    public BackToLobbyDataModelConfig config = new();
}

public sealed class BackToLobbyDataModelConfig
{
    public bool isDecorButtonEnabled;

    /// <summary>Up to this progress a won level leads on to the next one.</summary>
    public int firstReturnToLobbyLevel;

    /// <summary>Every how many levels the lobby comes in between.</summary>
    public int returnToLobbyPeriod = 1;

    /// <summary>Every how many levels the room does.</summary>
    public int returnToRoomPeriod = 10;
}

/// <summary>Where a won level leads.</summary>
public sealed class BackToLobbyData : BaseData<BackToLobbyDataModel, BackToLobbyData>
{
    public static BackToLobbyDataModelConfig Config { get => Model.config; set => Set(ref Model.config, value); }

    protected override string ConfigurationName => nameof(BackToLobbyDataModelConfig);

    public static void InitializeConfig(BackToLobbyDataModelConfig config) => Config = config;

    protected override void Configure(string json) => model.config = BaseData.Parse<BackToLobbyDataModelConfig>(json);
}
