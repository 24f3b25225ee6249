global using System.Numerics;
global using Dict = System.Collections.Generic.OrderedDictionary<string, object?>;
