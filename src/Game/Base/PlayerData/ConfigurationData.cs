namespace Oravine.Game.Base.PlayerData;

/// <summary>An area that holds what the configuration says and nothing of the player's own.</summary>
public abstract class ConfigurationData<T, P> : BaseData<T, P>
    where T : DataModel, new()
    where P : ConfigurationData<T, P>, new()
{
    protected override string ConfigurationName => typeof(T).Name;

    public static void InitializeConfig(T model)
    {
        Instance.model = model;
        SaveData();
    }

    /// <summary>For designers: puts the present configuration on the clipboard.</summary>
    public static void GenerateString() => Clipboard.Text = Json.Write(Model);

    protected override void Configure(string json) => model = BaseData.Parse<T>(json);
}
