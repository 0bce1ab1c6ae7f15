using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store.Screens;

/// <summary>The coin store over the screen from which the player came. Pop-ups that wait for their turn wait until it has closed.</summary>
public sealed class NewStorePopUp(NewStoreController newStoreController, CoinVisualizer coins) : FastAndFullScreenPopUp
{
    public const string Name = "NewStorePopUp";

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        coins.Activate();
        newStoreController.OpenStore((screenArguments as StoreScreenArguments)?.OpenStoreReason ?? OpenStoreReason.CoinVisualizer);
        ServiceLocator.Get<IActionSequencerService>()?.Pause(this);
        SignalBus.Get<StorePopUpStatusSignal>().Invoke(true);
    }

    public override void OnCloseButtonDown() => new CloseStoreCommand(CloseStoreReason.UserClose).Execute();

    protected override void OnClosing()
    {
        base.OnClosing();
        coins.Deactivate();
        newStoreController.Deactivate();
        ServiceLocator.Get<IActionSequencerService>()?.Resume(this);
        SignalBus.Get<StorePopUpStatusSignal>().Invoke(false);
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var (shelves, coins) = (new NewStoreController(), CoinVisualizer.InStore());
        var popUp = new NewStorePopUp(shelves, coins);
        return StoreFrame.Build(Name, shelves, coins, bottom: 0, new PlayArea { new CloseButton(popUp.OnCloseButtonDown).At(Side.TopRight, -44, -64) }, popUp);
    }
}
