namespace Oravine.Game.Base.PlayerData;

/// <summary>One area of the player's data for a service that gets it by constructor. The container answers it for every area's model.</summary>
public interface ISaveLoadData<T>
{
    /// <summary>The area's present model itself; a load or a fetch may put another in its place.</summary>
    T Load();

    /// <summary>Makes this the area's model and saves it.</summary>
    void Save(T model);
}

internal sealed class AreaSaveLoad<T, P> : ISaveLoadData<T>
    where T : DataModel, new()
    where P : BaseData<T, P>, new()
{
    public T Load() => BaseData<T, P>.Instance.model;

    public void Save(T model)
    {
        BaseData<T, P>.Instance.model = model;
        BaseData<T, P>.SaveData();
    }
}
