using Oravine.Backend.Content;
using Oravine.Backend.Http;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Adverts;

/// <summary>What a thousand adverts of a kind are taken to earn until more is known, and the factors that make price floors of a prediction.</summary>
internal sealed record FloorModel(double FirstPrediction, IReadOnlyList<double> Multipliers);

/// <summary>The models by the kind of advert.</summary>
internal sealed class AdFloorsDocument(BackendOptions options) : Document<IReadOnlyDictionary<string, FloorModel>>(options, "ad-floors")
{
    protected override IReadOnlyDictionary<string, FloorModel> Read(Member root)
    {
        root.AllowOnly("rewarded", "interstitial");
        return root.Members().ToDictionary(model => model.Name, model =>
        {
            model.AllowOnly("firstPrediction", "multipliers");
            return new FloorModel(model["firstPrediction"].Positive(), [.. model["multipliers"].Items().Select(factor => factor.Positive())]);
        });
    }
}

/// <summary>Predicts what a thousand adverts earn with a player: the mean of those that have earned anything lately.</summary>
internal sealed class FloorPredictions(AdFloorsDocument floors, Pushes pushes) : ITopics
{
    private const double HighestCredible = 1000;

    public void Map(Topics topics) => topics.Hear("prediction", "ecpm", Predict);

    private void Predict(Frame frame)
    {
        var request = frame.Read<Request>();
        var model = floors.Value.GetValueOrDefault(request.Model) ?? throw Refusal.BadRequest("There is no such model");
        var earned = request.Data.EcpmHistory?.Where(ecpm => ecpm is > 0 and <= HighestCredible) ?? [];
        pushes.Send(
            frame.Sender, "ecpm-prediction",
            new { model = request.Model, prediction = earned.DefaultIfEmpty(model.FirstPrediction).Average(), multipliers = model.Multipliers });
    }

    private sealed record Request(string Model, Features Data);

    private sealed record Features([property: System.Text.Json.Serialization.JsonPropertyName("ecpm_history")] double[]? EcpmHistory = null);
}
