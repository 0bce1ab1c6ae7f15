using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Lobby.WelcomeBack;

/// <summary>Keeps the feature's configuration and the date of the player's last session.</summary>
public interface IWelcomeBackRepository
{
    void SaveWelcomeBackConfigModel(WelcomeBackConfigDataModel model);

    WelcomeBackConfigDataModel GetWelcomeBackConfigDataModel();

    void SaveWelcomeBackDataModel(WelcomeBackDataModel model);

    WelcomeBackDataModel GetWelcomeBackDataModel();
}

public sealed class WelcomeBackRepository(ISaveLoadData<WelcomeBackConfigDataModel> config, ISaveLoadData<WelcomeBackDataModel> record) : IWelcomeBackRepository
{
    public void SaveWelcomeBackConfigModel(WelcomeBackConfigDataModel model) => config.Save(model);

    public WelcomeBackConfigDataModel GetWelcomeBackConfigDataModel() => config.Load();

    public void SaveWelcomeBackDataModel(WelcomeBackDataModel model) => record.Save(model);

    public WelcomeBackDataModel GetWelcomeBackDataModel() => record.Load();
}
