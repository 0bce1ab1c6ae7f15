using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Screens.Bubbles;

/// <summary>A feature whose reward can be doubled binds one of these.</summary>
public interface IDynamicX2Reward
{
    /// <summary>Shows the feature's icon if a level doubles its reward now.</summary>
    void ShowIfActive(DynamicX2RewardContainer icons);
}

/// <summary>The bubble of the double reward, with the icons of all that is doubled.</summary>
public sealed class DynamicX2TextBubbleDisplayerManager(TextBubbleDisplayer displayer, DynamicX2RewardContainer icons) : BubbleDisplayerManager
{
    // Beside several icons the text may run wider.
    private const int LineLimit = 27;
    private const int CrowdedLineLimit = 36;

    public static SceneObject Build()
    {
        var icons = new DynamicX2RewardContainer();
        var displayer = new TextBubbleDisplayer("Double reward bubble", 44, icons.Row);
        return new Slot("Double reward") { Inset = default, Content = [displayer, new DynamicX2TextBubbleDisplayerManager(displayer, icons)] };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SignalBus.Get<DisplayDynamicX2BubbleMessageSignal>().Subscribe(DisplayInfo);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SignalBus.Get<DisplayDynamicX2BubbleMessageSignal>().Unsubscribe(DisplayInfo);
    }

    protected override TextBubbleDisplayer Show(BubbleDisplayerInfo info)
    {
        icons.DeactivateAll();
        foreach (var reward in QiroApplication.RootContext?.ResolveAll<IDynamicX2Reward>() ?? [])
            reward.ShowIfActive(icons);
        if (ServiceLocator.Get<IQiroMasterProgressService>()?.HasJoined() == true)
            icons.ActivateQiroMasters();
        if (ServiceLocator.Get<IConfigDefaultsService>()?.GetToggle("disable_legacy_coin_multiply", false) != true)
            icons.ActivateCoin();

        displayer.Display(info, icons.ActiveCount > 1 ? CrowdedLineLimit : LineLimit);
        return displayer;
    }
}
