using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>Lets the buttons at and below its object be pressed only while the level allows input. They keep their colours.</summary>
public sealed class ButtonInputHandler : Component
{
    protected override void OnStart()
    {
        var signal = SignalBus.Get<EnableUserInputSignal>();
        Allow(signal.GetLast(false));
        Subscriptions.Of(this).On(signal, Allow);
    }

    private void Allow(bool isAllowed) => ((Element)Owner).CatchesTaps = isAllowed;
}
