using Oravine.Engine;
using Oravine.Engine.Storage;

namespace Oravine.Game.Base.PlayerData;

/// <summary>An area that holds what the configuration says and nothing of the player's own.</summary>
public abstract class ConfigurationData<T, P> : BaseData<T, P>
    where T : DataModel, new()
    where P : ConfigurationData<T, P>, new()
{
    /// <summary>What holds until the configuration says otherwise.</summary>
    public static string GetInitialModel() => InitialModels.Text(typeof(T).Name);

    /// <summary>Fails on text that is no such model; the present one stays then.</summary>
    public static void InitializeConfig(string json) => InitializeConfig(Json.Read<T>(json)!);

    public static void InitializeConfig(T model)
    {
        Instance.model = model;
        SaveData();
    }

    /// <summary>For designers: puts the present configuration on the clipboard.</summary>
    public static void GenerateString() => Clipboard.Text = Json.Write(Model);

    protected override T NewModel() => Json.Read<T>(GetInitialModel())!;
}
