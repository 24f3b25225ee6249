Console.WriteLine("Zephyrine 2");
