namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Unpacks pictures beside the frames.</summary>
internal static class PictureReading
{
    // Pictures often arrive in crowds, and the frames need their share of the machine.
    private static readonly SemaphoreSlim Readers = new(2);

    public static async Task<T> Run<T>(Func<T> read)
    {
        await Readers.WaitAsync();
        try
        {
            return await Wait.OnWorker(read);
        }
        finally
        {
            Readers.Release();
        }
    }
}
