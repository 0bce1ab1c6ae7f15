using Newtonsoft.Json;

namespace Oravine.Game.LiveOps.GenericPopup;

public sealed class GenericPopupLiveOpModelData
{
    public bool HasTriggered;
}

/// <summary>Keeps in the preferences, under the event's id, whether an announcement was shown on this device.</summary>
public sealed class GenericPopupLiveOpModel : ILiveOpModel
{
    private string _id = "";
    private GenericPopupLiveOpModelData _data = new();

    public bool HasTriggered => _data.HasTriggered;

    public void Load(string id)
    {
        _id = id;
        _data = JsonConvert.DeserializeObject<GenericPopupLiveOpModelData>(Preferences.Current.GetText(id)) ?? new();
    }

    public void MarkAsShown()
    {
        _data.HasTriggered = true;
        Save();
    }

    public void Save()
    {
        Preferences.Current.Set(_id, JsonConvert.SerializeObject(_data));
        Preferences.Current.Flush();
    }

    public void Reset()
    {
        _data = new();
        Save();
    }
}
