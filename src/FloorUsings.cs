global using System.Numerics;
global using Engine;
global using Dict = System.Collections.Generic.OrderedDictionary<string, object?>;
