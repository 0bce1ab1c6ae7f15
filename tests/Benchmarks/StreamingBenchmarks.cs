/*
 * Serves pictures from a server of its own, loads them one per frame into images on the stage and
 * returns the duration of the slowest frame in milliseconds. LongestFrame builds the container,
 * the asset manager and the images anew in each call. Streaming runs it once with a single picture
 * first, and then measures with a hundred.
 */
using System.Diagnostics;
using Oravine.Backend.Themes;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Benchmarks;

internal static class StreamingBenchmarks
{
    [Benchmark("The longest frame while 100 pictures stream in", 8)]
    private static Func<double> Streaming()
    {
        // What the first picture alone costs is over before a game begins.
        LongestFrame(1);
        return () => LongestFrame(100);
    }

    private static double LongestFrame(int pictures)
    {
        using var server = new ContentServer();
        var picture = new byte[512 * 512 * 4];
        // Only the first quarter of the bytes is noise, the rest stays zero. The fixed seed gives
        // the same picture in each call.
        new Random(1).NextBytes(picture.AsSpan(0, picture.Length / 4));
        var file = SpriteFile.Write(512, 512, picture, 100, 256, 256);
        for (var i = 0; i < pictures; i++)
            server.Serve($"{i}", file);

        // Network and address are set before the installers run and the container starts, so that
        // the services come up with this server. Both are static and stay set after the call.
        Internet.Current = new RealInternet();
        using var game = new Container();
        game.Single<SilentLogger>().As<ILogger>();
        BackendHost.Address = new Uri(server.Address);
        game.Install<BackendEnvironmentLoaderInstaller>();
        game.Single<Cards>().AsInterfaces();
        game.Instance(Silent.Of<IAppCycleAnalyticsService>());
        game.Install<AssetManagerInstaller>();
        game.Start();
        game.Resolve<IAssetManager>();

        var images = Enumerable.Range(0, pictures).Select(_ => new AsyncImage { Size = new(100) }).ToArray();
        var canvas = Stage.Add(new Slot());
        foreach (var image in images)
            canvas.Add(image);
        // One step off the clock, so the first update of the new images isn't taken for the cost
        // of loading.
        Stage.Step(0.016);

        var longest = 0.0;
        // Starts one load per frame and then goes on drawing without new loads until every image
        // has its sprite, so frames in which late pictures arrive count too.
        for (var frame = 0; images.Any(image => image.Sprite == null); frame++)
        {
            var started = Stopwatch.GetTimestamp();
            if (frame < pictures)
                images[frame].Load(new RemoteSpriteAsset($"{frame}", "Cards"));
            Stage.Step(0.016);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            // The pause is outside the measured time and gives background work a chance to go on
            // between frames.
            Thread.Sleep(2);
        }

        return longest;
    }

    private sealed class Cards : IRemoteSpriteConfig
    {
        /// <summary>
        /// The loads above name their configuration by this same text, so the two have to change
        /// together.
        /// </summary>
        public string UniqueId => "Cards";

        public bool UseSpriteAllocator => true;
    }
}
