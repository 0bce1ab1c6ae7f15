using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData;

/// <summary>
/// One area of the player's data: a single model, kept whole as JSON in the preferences. Operations are static and
/// save at once. Main thread only.
/// </summary>
/// <typeparam name="T">The model.</typeparam>
/// <typeparam name="P">The area itself.</typeparam>
public abstract class BaseData<T, P> : IBaseData
    where T : DataModel, new()
    where P : BaseData<T, P>, new()
{
    private T? _model;
    private bool _isLoaded;

    public static string KEY => typeof(T).Name;

    public static P Instance => (P)BaseData.Get(typeof(P));

    /// <summary>The present model; a load, a configuration or a cloud save puts another one in its place.</summary>
    public T model
    {
        get
        {
            if (_model == null)
                Read();
            return _model!;
        }
        set => _model = value;
    }

    object IBaseData.ModelObject => model;

    /// <summary>True for areas whose content must not appear in a log.</summary>
    protected virtual bool HoldsSecrets => false;

    /// <summary>The document in which the game brings a configuration for this area; most have none.</summary>
    protected virtual string ConfigurationName => "";

    protected static T Model => Instance.model;

    /// <summary>What holds until the configuration says otherwise.</summary>
    public static string GetInitialModel() => InitialModels.Text(Instance.ConfigurationName);

    /// <summary>Fails on a text that is no such configuration; the present one stays then.</summary>
    public static void InitializeConfig(string json)
    {
        Instance.Configure(json);
        SaveData();
    }

    /// <summary>Takes the stored model, or a new one, and writes it back.</summary>
    /// <param name="convertOldData">Whether a new model is filled from the separate values of older builds.</param>
    public static T LoadData(bool convertOldData = false)
    {
        var area = Instance;
        var isNew = Preferences.Current.GetText(KEY).Length == 0;
        area._isLoaded = true;
        area.Read();
        if (isNew && convertOldData)
            area.ConvertOldDataIfExist();
        SaveData();
        return area.model;
    }

    public static void SaveData()
    {
        var area = Instance;
        var json = Json.Write(area.model);
        if (!area._isLoaded)
            CoreLogger.LogWarning($"[{typeof(T).Name}] SaveData called before LoadData — SO values may corrupt preferences. Snapshot: {area.Shown(json)}", ErrorTags.Storage);
        Store(json);
    }

    /// <summary>Stores another model in place of this area's, which stays in use until the next load.</summary>
    public static void SaveData(DataModel dataModel) => Store(Json.Write(dataModel));

    /// <summary>Puts what the cloud save would send on the clipboard.</summary>
    public static void GetRemoteData() => Clipboard.Text = Json.Write(Model, RemoteDataContractResolver.Settings);

    public void Reset()
    {
        Preferences.Current.Delete(KEY);
        _model = null;
        SaveData();
    }

    /// <summary>Removes the stored model; the one in memory stays.</summary>
    public void Delete()
    {
        Preferences.Current.Delete(KEY);
        BaseData.Flush();
    }

    /// <summary>Removes everything in the preferences, whatever put it there.</summary>
    public void CleanGameData() => Preferences.Current.DeleteAll();

    /// <summary>Asks the backend to forget the player's cloud save.</summary>
    public void CleanRemoteData() => QiroApplication.RootContainer.Resolve<RemoteDataResolver>().RemoveData();

    public void TakeScreenshot()
    {
        var name = Stage.Clock.RealTime.ToString(CultureInfo.InvariantCulture) + ".png";
        Snapshot.Take(Path.Combine(Folders.Current.Persistent, name)).Forget();
    }

    void IBaseData.Save() => SaveData();

    void IBaseData.Load(bool convertOldData) => LoadData(convertOldData);

    /// <summary>Takes a configuration over and leaves alone what is the player's own.</summary>
    protected virtual void Configure(string json) => throw new NotSupportedException($"{typeof(P).Name} has no configuration.");

    /// <summary>Fills the new model from what older builds stored in other ways.</summary>
    protected virtual void ConvertOldDataIfExist()
    {
    }

    /// <summary>Changes one value and saves.</summary>
    protected static void Set<TValue>(ref TValue member, TValue value)
    {
        member = value;
        SaveData();
    }

    private static void Store(string json)
    {
        Preferences.Current.Set(KEY, json);
        BaseData.Flush();
        SignalBus.Get<LegacyDataModelSavedSignal>().Invoke(typeof(T));
    }

    private void Read()
    {
        _model = ReadStored();
        if (_model != null)
            return;

        _model = new T();
        if (InitialModels.Exists(ConfigurationName))
            Configure(GetInitialModel());
    }

    // One damaged area must cost neither the start nor the others. Its text is kept for whoever can mend it, but no
    // secret outlives the sign-out.
    private T? ReadStored()
    {
        var text = Preferences.Current.GetText(KEY);
        if (text.Length == 0)
            return null;

        try
        {
            var stored = BaseData.Parse<T>(text);
            return stored.IsSound() ? stored : throw new InvalidDataException("Its values are impossible");
        }
        catch (Exception e)
        {
            if (!HoldsSecrets)
                Preferences.Current.Set(KEY + ".damaged", text);
            Preferences.Current.Delete(KEY);
            CoreLogger.LogError($"Issue deserializing model {typeof(T).Name}, {Shown(text)}, {Shown(e.ToString())}", ErrorTags.Storage);
            return null;
        }
    }

    private string Shown(string text) => HoldsSecrets ? "(hidden)" : text;
}
