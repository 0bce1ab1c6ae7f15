using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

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
public sealed class WelcomeBackService(IWelcomeBackRepository repository, ITimeProvider time) : IWelcomeBackService
{
    public bool ShouldShowPopUp() => IsActive() && CheckTimeIsUpToShowPopUp() && !repository.GetWelcomeBackDataModel().hasTakenNextGift;

    public List<GiftData> GetGiftDataList() => repository.GetWelcomeBackConfigDataModel().giftDataList;

    public void SaveLastLocalSessionDateTime()
    {
        var model = repository.GetWelcomeBackDataModel();

        // Only a clock that was ahead is set back by so much. What it brought is the gift for the next absence.
        if (ShouldShowPopUp())
            model.lastGiftDateTime = time.ServerTimeDate;
        var cameEarly = model.lastGiftDateTime > time.ServerTimeDate.AddDays(1);
        model.hasTakenNextGift = cameEarly || model.hasTakenNextGift && !CheckTimeIsUpToShowPopUp();
        if (cameEarly)
            model.lastGiftDateTime = default;
        if (model.lastLocalSessionDateTime > time.ServerTimeDate.AddDays(1))
            model.laterVisitDateTime = model.lastLocalSessionDateTime;
        model.lastLocalSessionDateTime = time.ServerTimeDate;
        repository.SaveWelcomeBackDataModel(model);
    }

    public bool IsActive() => repository.GetWelcomeBackConfigDataModel().isActive;

    public bool CheckTimeIsUpToShowPopUp()
    {
        if (WelcomeBackData.LastLobbyVisit is not { } lastVisit)
            return false;

        // A player who has played around this day before was not away: the clock was behind at the last visit.
        var (now, absence) = (time.ServerTimeDate, repository.GetWelcomeBackConfigDataModel().churnedForNMinutes);
        return (long)(now - lastVisit).TotalMinutes > absence
            && Math.Abs((now - repository.GetWelcomeBackDataModel().laterVisitDateTime).TotalMinutes) > absence / 2;
    }
}

[RootInstaller]
public sealed class WelcomeBackInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<WelcomeBackRepository>().AsInterfaces();
        bind.Single<WelcomeBackService>().AsInterfaces();
    }
}
