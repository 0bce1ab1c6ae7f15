namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Unpacks pictures beside the frames.</summary>
internal static class PictureReading
{
    // Pictures often arrive in crowds, and the frames need their share of the machine.
    private static readonly SemaphoreSlim Readers = new(2);

    /// <summary>Takes and leaves its place on the worker: the main thread may be gone before the picture is read.</summary>
    public static Task<T> Run<T>(Func<T> read) => Wait.OnWorker(async () =>
    {
        await Readers.WaitAsync();
        try
        {
            return read();
        }
        finally
        {
            Readers.Release();
        }
    });
}
