using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Social.InvitePartner.Tutorials;

/// <summary>Blocks the input from one step of the tutorial to the next, and never for long.</summary>
public interface IInvitePartnerInputLockController
{
    void Unlock();

    void Lock();
}

/// <inheritdoc/>
public sealed class InvitePartnerInputLockController : IInvitePartnerInputLockController
{
    private CancellationTokenSource? _lock;

    public void Unlock()
    {
        if (_lock == null)
            return;
        _lock.Cancel();
        _lock = null;
        UIContainer.Instance?.Curtain.DontBlockInput();
    }

    public void Lock()
    {
        if (_lock != null)
            return;
        _lock = new();
        UIContainer.Instance?.Curtain.BlockInput();
        UnlockInTime(_lock.Token).Forget(InvitePartnerConstants.InvitePartnerTag);
    }

    private async Task UnlockInTime(CancellationToken token)
    {
        try
        {
            await Wait.Seconds(InvitePartnerConstants.InvitePartnerInputLockTimeout, token);
            Unlock();
        }
        catch (OperationCanceledException)
        {
            // The next step has begun.
        }
    }
}
