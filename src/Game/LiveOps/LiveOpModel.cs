using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps;

/// <summary>What the device remembers of one event. Features derive their own from it.</summary>
public class LiveOpModelData
{
    /// <summary>True while the event's first appearance is still to come.</summary>
    public bool HasFirstAppearance = true;

    public bool HasShownEndPopup;
    public bool HasShownBadgeIndicator;
}

/// <summary>State that is kept for each event.</summary>
public interface ILiveOpModel
{
    void Load(string id);
}

/// <summary>An event's local state, kept as JSON in the preferences under the event's id.</summary>
public class LiveOpModel<T>(ILogger logger) : ILiveOpModel where T : LiveOpModelData, new()
{
    protected T _data = new();

    private string _liveOpId = "";

    public bool HasFirstAppearance => _data.HasFirstAppearance;

    public bool HasShownEndPopup => _data.HasShownEndPopup;

    public bool HasShownBadgeIndicator => _data.HasShownBadgeIndicator;

    protected virtual string LogTag => LiveOpsUtility.LogTag;

    public void Load(string id)
    {
        _liveOpId = id;
        try
        {
            _data = JsonConvert.DeserializeObject<T>(Preferences.Current.GetText(id)) ?? new();
        }
        catch (JsonException e)
        {
            _data = new();
            logger.Error($"Failed to get data from {nameof(Preferences)}, id: {id}, error {e}, type: {typeof(T).Name}", LogTag);
        }
    }

    public void Save()
    {
        Preferences.Current.Set(_liveOpId, JsonConvert.SerializeObject(_data));
        Preferences.Current.Flush();
    }

    /// <summary>Removes what is stored under an id; a loaded model keeps its state.</summary>
    public void Delete(string id) => Preferences.Current.Delete(id);

    public void MarkFirstAppearance()
    {
        _data.HasFirstAppearance = false;
        Save();
    }

    public void MarkEndPopupAsShown()
    {
        _data.HasShownEndPopup = true;
        Save();
    }

    public void MarkBadgeIndicatorShown()
    {
        _data.HasShownBadgeIndicator = true;
        Save();
    }
}
