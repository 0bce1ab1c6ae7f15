namespace Oravine.Game.Events.SeasonPass.Popups;

public enum QiroPassControllerType
{
    MainPopup = 0,
    StartPopup = 1,
    OfferPopup = 2,
    PerksPopup = 3,
    VaultPopup = 4,
}

/// <summary>What all pop-ups of a pass have in common.</summary>
public interface IQiroPassPopupController
{
    QiroPassControllerType ControllerType { get; }

    /// <summary>The pop-up waits for its turn or is open.</summary>
    bool IsDisplayed { get; }

    void UpdateData(QiroPassLiveOpData liveOpData);

    void UpdateTimer(TimeSpan timeSpan);
}

/// <summary>A pop-up that waits for its turn in the lobby.</summary>
public interface IQiroPassViewController : IQiroPassPopupController
{
    /// <summary>Does nothing while it is displayed.</summary>
    void Show(string source);

    void Close();
}

/// <summary>A pop-up that opens at once.</summary>
public interface IQiroPassAsyncViewController : IQiroPassPopupController
{
    /// <summary>Ends when the pop-up stands, or could not be shown.</summary>
    Task ShowAsync(QiroPassSourceData sourceData);
}
