using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>Closes the curtain, changes behind it and opens it again. A level starts once it can be seen.</summary>
public sealed class EnvironmentGameStateChangerWithCurtain(EnvironmentGameStateChangerParams with) : EnvironmentGameStateChanger(with)
{
    private bool _isClosing;

    public override async Task EnterLevel(LevelEntranceDetails details)
    {
        var isBuilt = false;
        var opening = await BehindCurtain(() =>
        {
            SignalBus.Get<EnterCurtainLoadingSignal>().Invoke();
            isBuilt = BuildLevel(details);
        });
        if (opening == null || !isBuilt)
            return;
        Root.BlockInputPriority(details);
        await opening.Finished();
        UIContainer.Instance?.DontBlockInputPriority(details);
        // The level may have been left while the curtain opened.
        if (!_isClosing && Game is { IsInLevel: true, LevelState: LevelState.InLevel })
            StartLevel(details);
    }

    public override Task ReturnToLobby() => BehindCurtain(() =>
    {
        SignalBus.Get<QiroPassLobbyReturnSignal>().Invoke();
        OpenLobby();
    });

    // A second tap while the curtain closes must not start a second level behind the first. Once it opens, the player may
    // already go on somewhere else.
    private async Task<Tween?> BehindCurtain(Action change)
    {
        if (_isClosing)
            return null;
        _isClosing = true;
        HoldPopUps();
        Root.BlockInputPriority(this);
        Tween? opening;
        try
        {
            await Root.Curtain.CloseCurtain().Finished();
            change();
            // What was built just now has its place after a frame.
            await Wait.NextFrame();
        }
        finally
        {
            _isClosing = false;
            UIContainer.Instance?.DontBlockInputPriority(this);
            opening = UIContainer.Instance?.Curtain.OpenCurtain();
        }

        return opening;
    }
}
