using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Popups;

// What a pass asks of its pop-ups beside their data. The templates are the theme's.

public interface IQiroPassMainPopupView : IPopupView
{
    /// <summary>The sale in the view data has changed.</summary>
    void SetSale();
}

public interface IQiroPassOfferPopupView : IPopupView
{
    /// <summary>The sale and the price in the view data have changed.</summary>
    void RefreshSale();
}

/// <summary>Tells the start or the end of a pass.</summary>
public interface IQiroPassEventPopupView : IPopupView
{
    QiroPassAnalyticsType OpenEventAnalyticsType { get; }
}
