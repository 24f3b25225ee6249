global using Dict = System.Collections.Generic.OrderedDictionary<string, object?>;
