using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Lobby.WelcomeBack;

/// <summary>Knows whether the player was away long enough for a gift.</summary>
public interface IWelcomeBackService
{
    bool ShouldShowPopUp();

    List<GiftData> GetGiftDataList();

    void SaveLastLocalSessionDateTime();

    bool IsActive();

    bool CheckTimeIsUpToShowPopUp();
}

/// <summary>Measures the absence by the server's clock.</summary>
public sealed class WelcomeBackService(
    ISaveLoadData<WelcomeBackConfigDataModel> config, ISaveLoadData<WelcomeBackDataModel> record, ITimeProvider time) : IWelcomeBackService
{
    public bool ShouldShowPopUp() => IsActive() && CheckTimeIsUpToShowPopUp();

    public List<GiftData> GetGiftDataList() => config.Load().giftDataList;

    public void SaveLastLocalSessionDateTime()
    {
        var model = record.Load();
        model.lastLocalSessionDateTime = time.ServerTimeDate;
        record.Save(model);
    }

    public bool IsActive() => config.Load().isActive;

    public bool CheckTimeIsUpToShowPopUp()
    {
        if (WelcomeBackData.LastLobbyVisit is not { } lastVisit)
            return false;

        var minutes = (long)(time.ServerTimeDate - lastVisit).TotalMinutes;
        return minutes >= 0 && minutes > config.Load().churnedForNMinutes;
    }
}

[RootInstaller]
public sealed class WelcomeBackInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<WelcomeBackService>().AsInterfaces();
}
