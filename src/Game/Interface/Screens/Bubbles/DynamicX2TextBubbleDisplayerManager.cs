using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Interface.Screens.Bubbles;

/// <summary>Names something whose reward a level doubles now, by its icon; features bind their own.</summary>
public interface IDynamicX2Reward
{
    string Icon { get; }

    bool IsActive { get; }
}

/// <summary>The bubble of the double reward, with the icons of all that is doubled.</summary>
public sealed class DynamicX2TextBubbleDisplayerManager(TextBubbleDisplayer displayer, Row icons) : BubbleDisplayerManager
{
    // Beside several icons the text may run wider.
    private const int LineLimit = 27;
    private const int CrowdedLineLimit = 36;

    public static SceneObject Build()
    {
        var icons = new Row(24, "Rewards");
        var displayer = new TextBubbleDisplayer("Double reward bubble", 44, icons);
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
        icons.DestroyChildren();
        var active = ActiveRewards().ToList();
        foreach (var icon in active)
            icons.Add(new Picture(icon) { Size = new(96) });
        displayer.Display(info, active.Count > 1 ? CrowdedLineLimit : LineLimit);
        return displayer;
    }

    private static IEnumerable<string> ActiveRewards()
    {
        foreach (var reward in QiroApplication.RootContext?.ResolveAll<IDynamicX2Reward>() ?? [])
        {
            if (reward.IsActive)
                yield return reward.Icon;
        }

        if (ServiceLocator.Get<IQiroMasterProgressService>()?.HasJoined() == true)
            yield return "icons/crown";
        if (ServiceLocator.Get<IConfigDefaultsService>()?.GetToggle("disable_legacy_coin_multiply", false) != true)
            yield return "icons/coin";
    }
}
