using Oravine.Game.Base.Common;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>What an announcement's main button can do.</summary>
public enum CtaButtonFunctionKind
{
    Close = 0,
}

/// <summary>What a click on such a button does.</summary>
public interface ICtaButtonStrategy
{
    void OnClick(string viewID);
}

/// <summary>Reports the click, then has the view close itself.</summary>
public sealed class CloseCtaButtonStrategy : ICtaButtonStrategy
{
    public void OnClick(string viewID)
    {
        SignalBus.Get<GenericPopupCtaClickedSignal>().Invoke(viewID);
        SignalBus.Get<GenericPopupCloseByCtaSignal>().Invoke(viewID);
    }
}

/// <summary>Knows the strategy of each kind.</summary>
public static class CtaStrategyProvider
{
    public static ICtaButtonStrategy GetStrategy(CtaButtonFunctionKind functionKind) => new CloseCtaButtonStrategy();
}

/// <summary>Makes a button of an announcement its call to action.</summary>
public sealed class CtaButtonView(Button buttonController, CtaButtonFunctionKind functionKind = CtaButtonFunctionKind.Close) : Component
{
    private readonly ICtaButtonStrategy _ctaButtonStrategy = CtaStrategyProvider.GetStrategy(functionKind);
    private string _viewID = "";

    public void Activate(string viewID)
    {
        _viewID = viewID;
        buttonController.Clicked += OnClick;
    }

    public void Deactivate() => buttonController.Clicked -= OnClick;

    public void OnClick() => _ctaButtonStrategy.OnClick(_viewID);
}
