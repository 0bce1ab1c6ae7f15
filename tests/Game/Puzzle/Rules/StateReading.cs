using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.Rules;

/// <summary>
/// Reads everything that the rules of a running level remember, down to private fields and the closures that wait for their
/// time, as lines that can be compared.
/// </summary>
internal sealed class StateReading
{
    private readonly Dictionary<object, int> _known = new(ReferenceEqualityComparer.Instance);
    private readonly List<string> _lines = [];

    public static List<string> Of(LevelRun run)
    {
        var reading = new StateReading();
        reading.Read("State", run.State);
        reading.Read("Clock", run.Container.Resolve<BoardClock>());
        foreach (var service in run.Container.Resolve<IReadOnlyList<IVedevIvuveService>>())
            reading.Read(service.GetType().Name, service);
        return reading._lines;
    }

    private void Read(string path, object? value)
    {
        if (value == null || value is ILogger or ISignal or IConfigDefaultsService or VedevIvuveConfiguration or Container or Random or CancellationTokenSource)
            return;
        var type = value.GetType();
        if (type.IsPrimitive || type.IsEnum || value is string or JToken)
        {
            _lines.Add(value is float number ? $"{path} = {number:R}" : $"{path} = {value}");
            return;
        }
        if (value is Task task)
        {
            _lines.Add($"{path} is {task.Status}");
            return;
        }
        if (!type.IsValueType && !_known.TryAdd(value, _known.Count))
        {
            _lines.Add($"{path} is #{_known[value]}");
            return;
        }

        switch (value)
        {
            case Delegate handler:
                foreach (var one in handler.GetInvocationList())
                {
                    _lines.Add($"{path} calls {one.Method.DeclaringType?.Name}.{one.Method.Name}");
                    if (one.Target?.GetType().IsDefined(typeof(CompilerGeneratedAttribute)) == true)
                        Read($"{path}()", one.Target);
                }
                break;
            case PriorityQueue<Action, (long, long)> waiting:
                foreach (var (action, (due, _)) in waiting.UnorderedItems.OrderBy(item => item.Priority))
                    Read($"{path}@{due}", action);
                break;
            case IDictionary table:
                foreach (DictionaryEntry entry in table)
                {
                    Read($"{path}[key]", entry.Key);
                    Read($"{path}[value]", entry.Value);
                }
                break;
            case IEnumerable list:
                var index = 0;
                foreach (var item in list)
                    Read($"{path}[{index++}]", item);
                break;
            default:
                ReadFields(path, value, type);
                break;
        }
    }

    private void ReadFields(string path, object value, Type type)
    {
        // Beyond these lies the framework.
        if (type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true && !type.IsValueType)
            return;
        for (var level = type; level != null && level != typeof(object); level = level.BaseType)
            foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                Read($"{path}.{field.Name}", field.GetValue(value));
    }
}
