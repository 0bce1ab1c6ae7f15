using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Promotions;

/// <summary>Keeps pop-ups out of sight while a promotion or the store lies over them.</summary>
public interface IPromotionPopupOrderController
{
    void TryAddPopupToList(IPopupVisibility popup);
}
