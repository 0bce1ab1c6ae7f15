using Newtonsoft.Json;
using Oravine.Engine;
using Oravine.Engine.Storage;

namespace Oravine.Game.Base.PlayerData;

public sealed class UserEnrichmentDataModel
{
    public string Version { get; set; } = "0";

    /// <summary>Made at the first start of an installation.</summary>
    [JsonProperty("clientDeviceID")]
    public string? ClientDeviceId { get; set; }
}

/// <summary>Keeps the id of this installation in the preferences.</summary>
public sealed class UserEnrichmentDataSaveLoad
{
    private const string Key = "UserEnrichmentDataModel";

    public UserEnrichmentDataModel Load()
    {
        try
        {
            return Json.Read<UserEnrichmentDataModel>(Preferences.Current.GetText(Key)) ?? new UserEnrichmentDataModel();
        }
        catch (JsonException e)
        {
            Log.Exception(e);
            return new UserEnrichmentDataModel();
        }
    }

    public void Save(UserEnrichmentDataModel model)
    {
        Preferences.Current.Set(Key, Json.Write(model));
        Preferences.Current.Flush();
    }
}
