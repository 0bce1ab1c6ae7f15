using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.Configuration;

/// <summary>Reads the newer store's configuration as it is at this moment.</summary>
public interface INewStoreConfigRepository
{
    NewStoreConfigDataModel GetNewStoreConfigDataModel();

    StorePackageModel? GetStorePackageModelWithId(string? id);

    List<string> GetPackageIds();

    /// <summary>Empty when nothing is said of the product.</summary>
    string GetCoinMoreTextWithId(string? inAppId);
}

public sealed class NewStoreConfigRepository(ISaveLoadData<NewStoreConfigDataModel> saveLoad) : INewStoreConfigRepository
{
    public NewStoreConfigDataModel GetNewStoreConfigDataModel() => saveLoad.Load();

    public StorePackageModel? GetStorePackageModelWithId(string? id) =>
        string.IsNullOrEmpty(id) ? null : saveLoad.Load().packages.Find(package => package.id == id);

    public List<string> GetPackageIds() => saveLoad.Load().packages.ConvertAll(package => package.id);

    public string GetCoinMoreTextWithId(string? inAppId) => saveLoad.Load().coinMoreTextModelList.Find(more => more.id == inAppId)?.moreText ?? "";
}
